import { beforeEach, describe, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import type { CartWsDTO } from '@/services/cart/records';
import { MemberClient } from '@/services/http/clients';
import { store } from '@/store';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../tests/sandbox';
import { readMultiBuy } from './multiBuy';
import { ProductApi } from './ProductApi';

const { requests } = openSandbox();
beforeEach(() => void (requests.length = 0));

const lastUrl = () => new URL(requests.at(-1)?.url ?? '');

const shop = { zuduStoreNumber: '0012', pickupExpressEligible: true };
const island = { zuduStoreNumber: '0034', zuduSelfPickIsland: true };
it.each<[CartWsDTO, object, object]>([
  [{ deliveryMode: { code: 'HomeDelivery-zuvar' }, selectedDistrict: 'D' }, { district: 'D' }, { district: 'D' }],
  [{ deliveryMode: { code: 'PickupDelivery-zuvar' }, pickupStore: island }, {}, { storeNumber: '0034' }],
  [
    { deliveryMode: { code: 'HomeExpressDelivery-zuvar' }, pickupStore: shop, selectedDistrict: 'D' },
    { storeNumber: '0012' },
    { district: 'D' },
  ],
  [{ deliveryMode: { code: 'PickupStandardDelivery-zuvar' }, pickupStore: shop }, {}, {}],
  [{}, {}, {}],
])('for the cart %o, sends %o with product searches and %o with receipt searches', async (cart, search, receipt) => {
  store.dispatch(CartActions.resetCartInfo());
  store.dispatch(CartActions.setCurrentCart(cart));
  await ProductApi.searchProductList({ query: 'milk' });
  expect(Object.fromEntries(lastUrl().searchParams)).toEqual({ query: 'milk', lang: 'en_hk', ...search });
  await ProductApi.searchProductList({ query: 'tea BP_301200', ignoreDistrict: true });
  expect([lastUrl().searchParams.get('district'), lastUrl().searchParams.get('productCodeOnly')]).toEqual([
    null,
    'true',
  ]);
  await ProductApi.searchReceiptScanProducts({ keywordList: ['milk'] });
  expect(await requests.at(-1)?.json()).toEqual({ keywordList: ['milk'], ...receipt });
});

it.each(['../../users/current?x#', 'langoustine', '100%'])(
  'encodes the text %s in the path when requesting suggestions',
  async (text) => {
    await ProductApi.getProductSearchKeyword(text, 'S1');
    expect([lastUrl().pathname, lastUrl().hash]).toEqual([
      `/api/v2/zuvar/search/autocomplete/${encodeURIComponent(text)}`,
      '',
    ]);
    expect(lastUrl().searchParams.get('lang')).toBe('en_hk');
    await expect(ProductApi.getExpressProductSearchKeyword('..')).rejects.toMatchObject({ code: 404 });
  },
);

describe('the recommendation service', () => {
  const requestProducts = async (NEXO: Record<string, string | boolean>) => {
    const action = { itemCode: 'BP_301200', param: { buConfig: { NEXO } } };
    const answer = await ProductApi.getSubstitutionProducts(action);
    return [Boolean(answer?.recommends), requests.at(-1)?.url];
  };
  const builtInUrl = `${EnvConfig.APP_URL}/ai/v3/prodrecomm/substitutional/zuvar/product/BP_301200`;

  it('can be moved and switched off by the configuration, but never moved to an insecure host', async () => {
    expect(await requestProducts({})).toEqual([true, builtInUrl]);
    expect(
      await requestProducts({ nexo_domain: 'http://stranger.example', VELTRA_SUBSTITUTION_PRODUCTS_ENABLE: 'false' }),
    ).toEqual([true, builtInUrl]);
    const VELTRA_SUBSTITUTION_PRODUCTS_PATH = 'https://old.example/ai/v2/near/:baseSiteId/:productCode';
    const [, moved] = await requestProducts({
      nexo_domain: 'https://new.example/ai/',
      VELTRA_SUBSTITUTION_PRODUCTS_PATH,
    });
    expect(moved).toBe('https://new.example/ai/v3/near/zuvar/BP_301200');
    requests.length = 0;
    expect(await requestProducts({ VELTRA_SUBSTITUTION_PRODUCTS_ENABLE: false })).toEqual([false, undefined]);
  });

  it.each([
    ['zuvar/products/:productCode', 'zuvar/products/301200'],
    ['https://old.example/ai/prodrecomm/v2/:baseSiteId/:productCode', 'zuvar/301200'],
    ['/ai/v2/prodrecomm/x/:productCode', 'x/301200'],
  ])('is asked for related products at the configured path %s', async (VELTRA_COMBO_SET_RECOMMENDATION_PATH, path) => {
    const buConfig = { NEXO: { VELTRA_COMBO_SET_RECOMMENDATION_PATH } };
    await ProductApi.getTopRecommendation({ action: { itemCode: 'BP_301200' }, buConfig });
    expect(lastUrl().pathname).toBe(`/ai/prodrecomm/v3/${path}`);
  });

  it.each([
    ['', 'hotKeywords/zuvar?lang=zh_hk'],
    ['k/:lang', 'k/zh_hk'],
    ['k?LANG=en&n=5', 'k?LANG=zh_hk&n=5'],
    ['k?n=5', 'k?n=5&lang=zh_hk'],
  ])('is asked for the top keywords at the configured path %s', async (VELTRA_GET_TOP_TENKEYWORDS_PATH, path) => {
    await ProductApi.getTopTenKeywords({ buConfig: { NEXO: { VELTRA_GET_TOP_TENKEYWORDS_PATH } }, lang: 'zh_hk' });
    expect(lastUrl().href).toBe(`${EnvConfig.APP_URL}/ai/v3/${path}`);
  });
});

it('finds the products chosen for a member even if the service wraps its answer', async () => {
  const chosen = { products: [{ base_product: 'BP_301200' }] };
  vi.spyOn(MemberClient, 'json').mockResolvedValueOnce(chosen).mockResolvedValueOnce({ data: chosen });
  const requestProducts = () => ProductApi.getExclusiveProducts({ memberNumber: '7001000001' });
  expect([await requestProducts(), await requestProducts()]).toEqual([chosen, chosen]);
});

it('finds the quantity discounts for everybody and for members, whatever their lists are called', () => {
  const [own, members] = [[{ quantity: 2 }], [{ quantity: 3 }]];
  expect(readMultiBuy({ cfbMultiBuys: members, total: 2, multiBuys: own })).toEqual({
    zuduMultiBuyDatas: own,
    zuduMemberMultiBuyDatas: members,
  });
});
