/*
 * Tests the product helpers for stock limits, cards, delivery methods, delivery times and names.
 * Most cases pass small literal records to a function and compare the result. Two groups also
 * depend on shared state: the pick-up tags read the cart from the store, and the delivery texts
 * read the clock and the current language. Those tests set that state before they call the helper.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { I18n, I18N_LANG } from '@/i18n';
import type { Product } from '@/services/product/records';
import { store } from '@/store';
import CartActions from '@/store/cart/slice';
import { getProductBadgeArr, getProductImgBottomTagText, getRegularProductFrontImageSource } from './card';
import {
  checkShowCcsEarliestTimeTag,
  checkShowCcsStoreOnlyTag,
  getCCSProductCodeArray,
  hasHDDeliveryMode,
  isCCEonly,
  supportCnCOnly,
  supportHDOnly,
} from './deliveryMethods';
import { deliverySlot } from './deliverySlot';
import { getPDPBreadcrumbCodes, getProductBrandName, getTaxonomy } from './names';
import { getMaxAddToCartQuantity } from './stock';

// The columns are the order limit, the stock level and the quantity allowed. A stock level of 0 or
// undefined does not lower the limit, while a missing or negative limit allows nothing.
it.each([
  [10, 3, 3],
  [10, 0, 10],
  [10, undefined, 10],
  [3, 10, 3],
  [undefined, 5, 0],
  [-1, 5, 0],
])('with a limit of %s and %s in stock, allows %s', (maxOrderQuantity, stockLevel, quantity) => {
  expect(getMaxAddToCartQuantity({ maxOrderQuantity, stock: { stockLevel } })).toBe(quantity);
});

describe('a card', () => {
  const badge = { topPromotion: { badge: { description: 'Buy 2' } }, promotionFirstTag: 'Tag' };
  // A price of 0 or a missing quantity makes multiBuyText return an empty string, so the badge
  // "Buy 2" is shown instead. "Tag" appears only when there is no multi-buy at all.
  const multiBuy = (value: number) => ({ zuduFirstMultiBuyDatas: [{ totalDiscountedPrice: { value }, quantity: 2 }] });
  it.each<[Product, string]>([
    [{ ...badge, ...multiBuy(25) }, '$25 / 2 pcs'],
    [{ ...badge, ...multiBuy(0) }, 'Buy 2'],
    [{ ...badge, zuduFirstMultiBuyDatas: [{ totalDiscountedPrice: { value: 25 } }] }, 'Buy 2'],
    [badge, 'Tag'],
    [{}, ''],
  ])('shows the offer of %o: %s', (product, text) => expect(getProductImgBottomTagText(product)).toBe(text));

  it('has at most two badges, and the one for donations only during a campaign', () => {
    const flags = ['zuduIsDonateIcon', 'zuduHalal'];
    // Counts the badges with the meal bank switched on, so that only the campaign varies. Without
    // a valid campaign the donation flag is filtered out and one badge remains.
    const labels = (campaign?: object) =>
      getProductBadgeArr(flags, campaign, { MEAL_BANK: { IS_MEAL_BANK_ENABLED: true } }).length;
    expect([labels({ valid: true }), labels({ valid: false }), labels()]).toEqual([2, 1, 1]);
    // Each of the three flags has a mark, so this checks the cut to two.
    expect(getProductBadgeArr(['zuduHalal', 'zuduNewInIcon', 'crustacean'])).toHaveLength(2);
  });

  it('shows the front of the pack, or else any product image', () => {
    const images = [{ format: 'product', url: 'https://m/any' }];
    // The zoom image comes first to prove that the format decides and not the position.
    const front = {
      regularProductFrontImages: [
        { format: 'zoom', url: 'z' },
        { format: 'product', url: 'front' },
      ],
      images,
    };
    expect(getRegularProductFrontImageSource(front)).toBe('front');
    expect(getRegularProductFrontImageSource({ regularProductFrontImages: [], images })).toBe('https://m/any');
    expect(getRegularProductFrontImageSource({ images: [{ url: 'without format' }] })).toBe('without format');
  });
});

describe('delivery methods', () => {
  // The parameter's name becomes the property's name, so it has to match the field that the
  // helpers read.
  const by = (...zuduSupportedDeliveryMethods: string[]) => ({ zuduSupportedDeliveryMethods });

  // Supplier delivery beside pick-up rules out both "only" answers. An empty or missing list does
  // too, because hasNoneOf needs at least one method before it can say that a kind is absent.
  it.each([
    [by('ClickAndCollect', 'SupplierDirectDelivery'), false, false],
    [by('ClickAndCollectExpress'), true, false],
    [by('HomeDelivery'), false, true],
    [by(), false, false],
    [undefined, false, false],
  ])('%o: pick-up only %s, home delivery only %s', (product, collected, delivered) => {
    expect([supportCnCOnly(product), supportHDOnly(product)]).toEqual([collected, delivered]);
  });

  it('shows the pick-up tags for the delivery mode of the cart', () => {
    const product = by('ClickAndCollectExpress');
    const tags = (type: string) => {
      // The tag helpers take the delivery mode from the store and not from an argument, so the
      // cart has to be set before they are called.
      store.dispatch(CartActions.setCurrentCart({ deliveryMode: { type } }));
      return [
        checkShowCcsEarliestTimeTag(product, true),
        checkShowCcsStoreOnlyTag(product.zuduSupportedDeliveryMethods),
      ];
    };
    // Home delivery hides just the first tag, and express home delivery hides both.
    expect(['PICKUP_EXPRESS', 'HOME', 'HOME_EXPRESS'].map(tags)).toEqual([
      [true, true],
      [false, true],
      [false, false],
    ]);
  });

  it('reads them from the modes of each zone', () => {
    const zone = (...types: string[]) => ({
      zuduCountryDeliveryModeMap: [{ value: { zoneDeliveryModes: types.map((type) => ({ type })) } }],
    });
    // The last record has no modes at all, which counts as standard home delivery.
    expect([zone('PICKUP_EXPRESS', 'HOME_EXPRESS'), zone('PICKUP_EXPRESS', 'HOME'), {}].map(hasHDDeliveryMode)).toEqual(
      [false, true, true],
    );
    const modes = { zoneDeliveryModeValues: [{ deliveryMode: { code: 'x', type: 'PICKUP_EXPRESS' } }] };
    expect([isCCEonly(modes, 'x'), isCCEonly(modes, 'y'), isCCEonly(modes)]).toEqual([true, false, false]);
    // The codes arrive as one string, "A,B", and are split at the comma.
    const stockFulfilmentList = [{ deliveryMode: 'HOME' }, { deliveryMode: 'PICKUP_EXPRESS', productCodes: 'A,B' }];
    expect([getCCSProductCodeArray({ stockFulfilmentList }), getCCSProductCodeArray()]).toEqual([['A', 'B'], []]);
  });
});

describe('the earliest delivery', () => {
  // The clock stands half an hour before midnight in UTC+8, so 3 June is still today and 4 June is
  // tomorrow.
  beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-06-03T23:30:00+08:00') }));
  // The fake clock and the language outlive a test, so both are reset for the tests that follow.
  afterEach(() => {
    vi.useRealTimers();
    I18n.locale = I18N_LANG.en;
  });

  const slot = (day: string) => ({
    dateSlots: [
      {
        key: `${day}T00:00:00+0800`,
        value: { slots: [{ startDate: `${day}T10:00:00+0800`, endDate: `${day}T12:00:00+0800` }] },
      },
    ],
  });
  it.each([
    ['2026-06-03', 'EN', 'Today, 10:00 - 12:00'],
    ['2026-06-04', 'EN', 'Tomorrow, 10:00 - 12:00'],
    ['2026-06-07', 'EN', 'Delivered from 07 Jun (Sun), 10:00 - 12:00'],
    ['2026-06-07', 'ZT', '最快06月07日（星期日）10:00 - 12:00送到'],
  ])('%s in %s is "%s"', (day, lang, text) => {
    // The language is set twice on purpose: `lang` selects the date format, while the sentence
    // itself follows I18n.locale. If they differed, the text would mix languages.
    I18n.locale = lang === 'EN' ? I18N_LANG.en : I18N_LANG.zt;
    expect(deliverySlot(slot(day), true, lang)).toBe(text);
  });

  it('is empty without a free slot', () => {
    // Covers an answer without days, one with an empty list, and a day without slots.
    expect(
      [{}, { dateSlots: [] }, { dateSlots: [{ key: '2026-06-03', value: {} }] }].map((answer) =>
        deliverySlot(answer, true, 'EN'),
      ),
    ).toEqual(['', '', '']);
  });
});

it('finds names and codes in different kinds of records', () => {
  // The master brand's name is empty, so the name of its category is expected before brandName.
  const named = { masterBrand: { name: '', category: { name: 'Category' } }, brandName: 'Brand' };
  expect([named, { brandName: 'Brand' }, undefined].map(getProductBrandName)).toEqual(['Category', 'Brand', '']);
  // The product's own entry and the nameless one are left out of the taxonomy, but all three give
  // a code.
  const breadcrumbs = [{ name: 'Milk', url: '/c/0301' }, { name: 'This', url: '/p/12' }, { url: '/c/1' }];
  expect([getTaxonomy(breadcrumbs), getPDPBreadcrumbCodes(breadcrumbs)]).toEqual([['Milk'], ['0301', '12', '1']]);
});
