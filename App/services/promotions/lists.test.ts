/*
 * Checks the promotion and brand lists against the sandbox: how filters are renamed, which
 * products each kind of list returns and how codes end up in paths. Assertions on URLs read the
 * latest entry of the shared `requests` array, which is emptied before each test.
 */
import { beforeEach, expect, it } from 'vitest';
import '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { BrandApi } from './BrandApi';
import { PromotionApi } from './PromotionApi';
import { transferData } from './transferData';

const { requests } = openSandbox();
beforeEach(() => void (requests.length = 0));
const lastUrl = () => new URL(requests.at(-1)?.url ?? '');

it('renames the filters of a request in place', () => {
  const request = { brand: ['A'], priceLimit: { min: 10, max: 50 }, buyItagain: true, query: ':new', pageNo: 2 };
  expect(transferData(request)).toBe(request);
  // `priceLimit` is split into two fields. `query` is dropped here, but the next check shows that
  // it stays when it is the only field.
  expect(request).toEqual({ brandCodes: ['A'], minPrice: 10, maxPrice: 50, buyItagain: true, pageNo: 2 });
  expect(transferData({ query: ':new' })).toEqual({ query: ':new' });
});

it('loads the products of each kind of list', async () => {
  const { getGoodsSpecial, getTopicDetail, getTopicList, getPromotionGoods, getPlpGoods } = PromotionApi;
  const brand = 'orchardine';
  const searched = await Promise.all([
    BrandApi.getBrandListByName({ query: `:bestSeller:productBrandCode:${brand}` }),
    getTopicDetail({ topicId: brand, totalCount: 3 }),
    getTopicList({ id: brand, type: 'Brand' }),
  ]);
  // Comparing sets proves that the list is not empty and holds no other brand.
  for (const { data } of searched)
    expect(new Set(data.products?.map(({ masterBrand }) => masterBrand?.code))).toEqual(new Set([brand]));
  expect((await getGoodsSpecial({ id: '01000000', brand: 'x' })).data.products?.length).toBeGreaterThan(1);
  expect(lastUrl().searchParams.get('query')).toBe(':bestSeller');

  const [newest, best] = await Promise.all([
    getPromotionGoods({ promotionType: 'New Arrivals', pageNo: 1 }),
    getPromotionGoods({ pageNo: 1 }),
  ]);
  // Without a `promotionType`, the best sellers are loaded, so the first products must differ.
  expect(newest.data?.[0]?.code).not.toBe(best.data?.[0]?.code);
  const request = { promoId: '70040', pageNo: 2, pageSize: 3 };
  expect(await getPlpGoods(request)).toMatchObject({ success: true, pageNo: 2, data: [{}, {}, {}] });
});

it('encodes codes and names in request paths', async () => {
  expect(await PromotionApi.getBrandCode('Pell & Dorrit')).toMatchObject({ data: { brandCode: 'pelldorrit' } });
  // Only the requested URL matters here, so a failed response is ignored.
  await PromotionApi.getPlpInfo('../users?x').catch(() => undefined);
  expect(lastUrl().pathname).toBe('/api/v2/zuvar/item/v1.0.0/app/promos/..%2Fusers%3Fx');
  // Percent-encoding leaves ".." unchanged, and resolving the URL would remove the segment before
  // it. The call must fail with 404 instead.
  await expect(PromotionApi.getBrandDetail('..')).rejects.toMatchObject({ code: 404 });
});
