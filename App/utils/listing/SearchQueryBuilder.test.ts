import { expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { CartWsDTO } from '@/services/cart/records';
import type { ListingRequest } from '@/services/product/requests';
import { handleFilterParams, setSearchApiDeliveryParam, shouldPreserveSearchQuery } from './SearchQueryBuilder';

it.each<[ListingRequest, string | undefined]>([
  [{ keyword: 'milk' }, 'milk'],
  [{ keyword: 'milk', sortType: 'bestSeller' }, 'milk:bestSeller'],
  [{ categoryCode: 'C', sortType: 'new', includeInCateTree: false }, ':new:allCategories:C'],
  [{ selectedCategoryCode: 'S', categoryCode: 'C', sortType: 'new' }, ':new:category:C:category:S'],
  [{ brandCode: 'B' }, '::productBrandCode:B'],
  [{ categoryArr: ['1', '2'] }, '::category:1:category:2'],
  [{ categoryArr: ['1', '2'], categoryCode: '2', includeInCateTree: false }, '::category:1:allCategories:2'],
  [{ allPromotionCodes: 'P', sortType: 'allPromotionCodes', sort: 'bestSeller' }, ':bestSeller:allPromotionCodes:P'],
  [{ query: 'kw:old:brand:x', sortType: 'new', sort: 'new', categoryCode: 'C' }, 'kw:new:brand:x'],
  [{ query: '::brand:x', sortType: 'new', sort: 'new' }, ':new:brand:x'],
  [{ query: 'brand:x', categoryCode: 'C', sortType: 'new' }, ':new:category:C:brand:x'],
  [{ query: ':new:priceValue:1', brandCode: 'B', sortType: 'new' }, ':productBrandCode:B:new:priceValue:1'],
  [{ keyword: 'milk', cameFrom: 'search', query: ':new:brand:x' }, 'milk::new:brand:x'],
  [{ currentPage: 0 }, ':'],
  [{ cameFrom: 'search', itemFilter: {}, query: 'x' }, undefined],
])('turns %o into the query %s', (request, query) => expect(handleFilterParams(request).query).toBe(query));

it('preserves queries with selected filters or product codes', () => {
  const kept = ['BP_12', 'tea BP_12', ':new:masterBrandName:X', ':new:issdd:true'];
  const replaced = [undefined, '', ':new:category:C', 'xBP_12', ':new:code:BP_12'];
  expect([...kept, ...replaced].filter(shouldPreserveSearchQuery)).toEqual(kept);
});

it.each<[CartWsDTO, object]>([
  [{ deliveryMode: { type: 'PICKUP_MIXED' }, pickupStore: {} }, { stockDeliveryMode: 'ClickAndCollect' }],
  [{ deliveryMode: { type: 'HOME_EXPRESS' }, selectedDistrict: 'D' }, { deliveryMode: 'HomeExpressDelivery-zuvar' }],
  [{ deliveryMode: { type: 'PICKUP_IN_STORE' }, selectedDistrict: '' }, { stockDeliveryMode: 'HomeDelivery' }],
  [{ deliveryMode: { type: 'HOME' } }, {}],
  [{ selectedDistrict: 'D' }, {}],
])('for the cart %o, adds %o if the layout with delivery groups is enabled', (cart, more) => {
  const enableCCSLayout = vi.spyOn(FeatureFlags, 'enableCCSLayout').mockReturnValue(true);
  expect(setSearchApiDeliveryParam(cart, { page: 1 })).toEqual({ page: 1, ...more });
  enableCCSLayout.mockReturnValue(false);
  expect(setSearchApiDeliveryParam(cart, { page: 1 })).toEqual({ page: 1 });
});
