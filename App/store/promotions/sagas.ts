/*
 * Loads promotion content when actions of the promotions slice ask for it. The answers take one of
 * two ways: a setter action puts them into the store, or the `onSuccess` callback that came with
 * the action receives them. The root worker registers these workers with the mode "every", so runs
 * of the same worker may overlap, and the one for flash sale details needs a guard of its own.
 */
import { call, put } from 'typed-redux-saga';
import { withErrorReport } from '@/analytics/events/withErrorReport';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { parseModules } from '@/utils/home/moduleConfig';
import { ignoringErrors } from '../base/ignoringErrors';
import type { Workers } from '../watch';
import PromotionActions from './slice';

type Action<Name extends keyof typeof PromotionActions> = ReturnType<(typeof PromotionActions)[Name]>;

/**
 * It is separate from `getPromotionConfig` so that a failure ends here and the worker still goes
 * on to switch off the loading state.
 */
const loadModules = ignoringErrors(function* (configKey: string) {
  const { data } = yield* call(PromotionApi.getPromotionConfig, configKey);
  const modules = parseModules(data?.[0]?.configJson);
  if (modules) yield* put(PromotionActions.setPromotionConfig(modules));
});

/** Loads the modules of a promotion page. If that fails, the previous ones stay. */
export function* getPromotionConfig({ configKey }: Action<'getPromotionConfig'>) {
  yield* put(PromotionActions.setPromotionLoading(true));
  yield* loadModules(configKey);
  yield* put(PromotionActions.setPromotionLoading(false));
}

export const getOnlinePromotion = ignoringErrors(function* ({ query }: Action<'getOnlinePromotion'>) {
  const { data } = yield* call(PromotionApi.getOnlinePromotion, query);
  // If `data` is undefined, the setter's default stores an empty list.
  yield* put(PromotionActions.setOnlinePromotion(data));
});

export const getFlashSalePromotion = ignoringErrors(function* () {
  const { zuduFlashSales } = yield* call(PromotionApi.getFlashSalePromotion);
  // Only the first sale is kept. For an empty or absent list this passes undefined, which the
  // setter turns into {}, the state for no flash sale.
  yield* put(PromotionActions.getFlashSalePromotionSuccess(zuduFlashSales?.[0]));
});

/**
 * It lives outside the worker because overlapping runs must share it.
 */
const saleRequests = createLatestGuard();
/** Clears the previous product's details and drops late answers, so that no product shows another one's price. */
export const getFlashSaleGoodsDetail = ignoringErrors(function* ({
  itemCode,
  onSuccess,
}: Action<'getFlashSaleGoodsDetail'>) {
  const isNewest = saleRequests.start('product');
  yield* put(PromotionActions.getFlashSaleGoodsDetailSuccess({}));
  const detail = yield* call(PromotionApi.getFlashSaleGoodsDetail, itemCode);
  if (isNewest()) yield* put(PromotionActions.getFlashSaleGoodsDetailSuccess(detail));
  // The guard protects only the store: the callback also gets an answer that came too late.
  onSuccess?.(detail);
});

export const getHashTags = ignoringErrors(function* ({ param, onSuccess }: Action<'getHashTags'>) {
  // Without a callback no request is sent, because `?.` then skips its argument, too.
  onSuccess?.(yield* call(PromotionApi.getPDPHashTags, { param }));
});

/** Banners are optional, so a failure is ignored. */
export const getSingleBrandPromotionBanner = ignoringErrors(function* ({
  categoryCode,
}: Action<'getSingleBrandPromotionBanner'>) {
  const { contentSlots } = yield* call(PromotionApi.getSingleBrandPromotion, categoryCode);
  // The code is stored even if there are no slots. The banner's address and link then become
  // empty, so the previous category's banner disappears.
  yield* put(PromotionActions.getSingleBrandPromotionBannerSuccess(categoryCode, contentSlots));
});

const param = { curr: 'HKD' };
/** The HTTP client returns an object for an empty text. */
const passText = (text: unknown, onSuccess: (text: string) => void) => onSuccess(typeof text === 'string' ? text : '');
export const getLDesc = ignoringErrors(function* ({ param: promoCode, onSuccess }: Action<'getLDesc'>) {
  passText(yield* call(withErrorReport, PromotionApi.getLDesc({ promoCode, param })), onSuccess);
});
export const getTag = ignoringErrors(function* ({ param: tag, onSuccess }: Action<'getTag'>) {
  passText(yield* call(withErrorReport, PromotionApi.getTag({ tag, param })), onSuccess);
});

export const workers = {
  getPromotionConfig,
  getOnlinePromotion,
  getFlashSalePromotion,
  getFlashSaleGoodsDetail,
  getHashTags,
  getSingleBrandPromotionBanner,
  getLDesc,
  getTag,
} satisfies Workers<typeof PromotionActions>;
