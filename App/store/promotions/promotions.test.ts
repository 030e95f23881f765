/*
 * Tests the promotion workers and their slice against a sandbox shop. Each test runs workers with
 * their actions in a newly started session, then compares the promotion state or the calls of the
 * callbacks. The text in shop.failure controls how the sandbox answers, with an error status or
 * with a delay for some paths. The shop is shared by all tests, so this text must be reset before
 * each one.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import BaseActions from '../base/slice';
import { workers } from './sagas';
import PromotionActions from './slice';

const shop = openSandbox();
let session: ReturnType<typeof startSession>;
/**
 * A function, so that each call reads the current state instead of one captured earlier.
 */
const promotion = () => session.store.getState().promotion;
beforeEach(() => {
  shop.failure = '';
  session = startSession(shop);
});

it('loads the promotion page and the running flash sale, and keeps both when a later load fails', async () => {
  const load = async () => {
    await session.run(workers.getPromotionConfig, PromotionActions.getPromotionConfig('promotion'));
    await session.run(workers.getFlashSalePromotion);
  };
  await load();
  const loaded = promotion();
  const [code = ''] = loaded.flashSaleInfo.products ?? [];
  expect(loaded.promotionConfig.map(({ id }) => id)).toContain('heroBannerModule');
  // The details of a product in the sale must end at the same time as the sale itself.
  expect(await PromotionApi.getFlashSaleGoodsDetail(code)).toMatchObject({ endDate: loaded.flashSaleInfo.endDate });
  shop.failure = 'status=500';
  await load();
  // The failed load must change nothing, neither the page nor the sale.
  expect(promotion()).toEqual(loaded);
});

it('loads the banner of a category, if it has one', async () => {
  const load = async (code: string) => {
    await session.run(workers.getSingleBrandPromotionBanner, PromotionActions.getSingleBrandPromotionBanner(code));
    const { bannerCode, bannerUrl, urlLink } = promotion();
    return [bannerCode, Boolean(bannerUrl), urlLink];
  };
  expect(await load('03010000')).toEqual(['03010000', true, '/c/03010000']);
  // Loaded in the same session as the category before, so this also shows that the former banner
  // and link are cleared.
  expect(await load('03010100')).toEqual(['03010100', false, '']);
});

it('loads the description of a promotion and the name of its tag', async () => {
  const [text, name] = [vi.fn(), vi.fn()];
  await session.run(workers.getLDesc, PromotionActions.getLDesc('70010', text));
  await session.run(workers.getTag, PromotionActions.getTag('80010', name));
  shop.failure = 'status=500';
  // This run fails, so the callback must still have just the one call from the run before.
  await session.run(workers.getTag, PromotionActions.getTag('80010', name));
  expect([text.mock.calls, name.mock.calls]).toEqual([
    [['A lower price for everybody, while stocks last.']],
    [['Price drop']],
  ]);
});

it('loads the hashtags of a product, and stores its flash sale details', async () => {
  const [tags, sale] = [vi.fn(), vi.fn()];
  const getHashTags = PromotionActions.getHashTags({ categoryCode: '01000000', productCode: 'BP_102301' }, tags);
  await session.run(workers.getHashTags, getHashTags);
  // The action carries the code with its BP_ prefix, while the expected record has the bare
  // number.
  expect(tags.mock.calls).toMatchObject([
    [{ product_code: '102301', category_code: '01000000', tags_en: [{}, {}, {}] }],
  ]);

  const getSaleProduct = PromotionActions.getFlashSaleGoodsDetail('BP_103000', sale);
  await session.run(workers.getFlashSaleGoodsDetail, getSaleProduct);
  // The callback must receive the same details that the store keeps.
  expect(sale.mock.calls).toEqual([[promotion().flashSaleDetail]]);
  expect(promotion().flashSaleDetail.totalQuota).toBeGreaterThan(0);

  shop.failure = 'status=500';
  await session.run(workers.getHashTags, getHashTags);
  await session.run(workers.getFlashSaleGoodsDetail, getSaleProduct);
  // Still the one call from before the failure.
  expect(sale).toHaveBeenCalledOnce();
});

it('keeps the flash sale details of the product that was requested last', async () => {
  const loadProduct = (code: string) =>
    session.run(workers.getFlashSaleGoodsDetail, PromotionActions.getFlashSaleGoodsDetail(code));
  // Slows down only paths with /103000/, so the first request is answered after the second.
  shop.failure = 'delay=50&path=/103000/';
  // Not awaited yet, because the second request has to start while this one is under way.
  const late = loadProduct('BP_103000');
  await loadProduct('BP_301000');
  await late;
  // The product requested last has no sale details. A late answer for 103000, which does have
  // some, would show up here.
  expect(promotion().flashSaleDetail).toEqual({});
});

it('keeps the products that the modules of each tab have loaded, until that tab is cleared', () => {
  const { setHomePagePromotionGoods: remember, clearHomePagePromotionCache: forget } = PromotionActions;
  const milk = [{ code: 'BP_301000' }];
  // The last argument is the tab and the second one the module. Two modules share tab 0, and
  // module a appears again in tab 1.
  for (const action of [
    remember(milk, 'a', undefined, 0),
    remember(milk, 'b', undefined, 0),
    remember(milk, 'a', 2, 1),
  ])
    session.store.dispatch(action);
  // The omitted third argument becomes the property key "undefined".
  expect(promotion().homePagePromotionGoods[0]?.undefined).toEqual({ a: milk, b: milk });
  session.store.dispatch(forget(0));
  // Only tab 0 is cleared. toEqual treats a key with the value undefined like a missing one, so
  // this passes whether or not the key remains.
  expect(promotion().homePagePromotionGoods).toEqual({ 0: undefined, 1: { 2: { a: milk } } });
  // Without a tab, all tabs are cleared.
  session.store.dispatch(forget());
  expect(promotion().homePagePromotionGoods).toEqual({});
  // The next member must not see what the last one has bought.
  session.store.dispatch(remember(milk, 'a', undefined, 0));
  // An action of the base slice, to which the promotion state has to react as well.
  session.store.dispatch(BaseActions.memberLeft());
  expect(promotion().homePagePromotionGoods).toEqual({});
});
