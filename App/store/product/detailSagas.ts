/*
 * Loads product details into the goods slice and sends product reviews. A single code is fetched
 * directly with retries, while a comma-separated list is fetched with one search. Loading flags
 * are raised before the request and lowered in a `finally` block, however the load ends. If a load
 * fails for good, the caller's callback decides what happens; without one, the shopper is taken
 * back, provided that the same screen is still open.
 */
import { call, put, retry } from 'typed-redux-saga';
import { inBackground } from '@/analytics/client/allInBackground';
import { productDetailInfo } from '@/analytics/crash/contexts';
import { InsiderService } from '@/analytics/insider/InsiderService';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { showCenteredToast } from '@/components/toast/Toast';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { isShopClosed } from '@/services/http/HybrisErrorCodes';
import { ignoreNotFound } from '@/services/http/notFound';
import type { ApiError } from '@/services/http/options';
import { GoodsApi } from '@/services/product/GoodsApi';
import { ProductApi } from '@/services/product/ProductApi';
import type { GoodsDetail } from '@/services/product/records';
import { stripBpPrefix } from '@/utils/cart/ids';
import { createLatestGuard } from '@/utils/createLatestGuard';
import type { Workers } from '../watch';
import GoodsActions from './slice';

type Action = ReturnType<typeof GoodsActions.getGoodsDetail>;

const MAX_ATTEMPTS = 3;
const PAUSE = 2000;
const detailRequests = createLatestGuard();

/**
 * The key identifies one entry in the navigation stack, so two pages of the same kind are told
 * apart. It is undefined until the navigator is ready.
 */
const currentScreen = () => {
  const { navigationRef } = NavigationService;
  return navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined;
};

function reportView({ code, igcBrandName = '', name = '', images, ...product }: GoodsDetail) {
  const picture = images?.find(({ format }) => format === 'zoom')?.url;
  const insiderProduct = InsiderService.createNewProduct({
    code,
    name: igcBrandName + name + (product.lmtContentSizeUnit ?? ''),
    taxonomy: (product.lmtCategoriesName ?? '').split('/'),
    url: picture ? EnvConfig.HYBRIS_K7_URL + picture : '',
    price: product.price?.value ?? '',
    currency: 'HKD',
  });
  InsiderService.visitProductDetailPage(insiderProduct);
}

function* loadOne(itemCode: string) {
  // The prefix is removed so that BP_301200 and 301200 count as the same product, and a newer
  // request for either replaces the older one.
  const isNewest = detailRequests.start(stripBpPrefix(itemCode));
  // A product that isn't found becomes an empty object instead of an error, so it is not tried
  // again.
  const loadDetail = async () =>
    (await ignoreNotFound(GoodsApi.getGoodsDetail({ itemCode }, { fields: 'FULL' }))) ?? {};
  // Makes up to three attempts with 2000 ms between them, so the pauses alone can take 4 seconds.
  // The error of the last attempt is passed on to the caller.
  const answer = yield* retry(MAX_ATTEMPTS, PAUSE, loadDetail);
  const detail = answer.data ?? answer;
  productDetailInfo(detail);
  // Without a code there is nothing to store. The load still counts as finished, and the caller
  // gets undefined.
  if (!detail.code) {
    if (detail.errorMessage) showCenteredToast(I18n.textOf(detail.errorMessage));
    return undefined;
  }
  inBackground(() => reportView(detail));
  const record = { ...detail, itemCode: detail.code };
  // An outdated answer is still reported and returned, but must not overwrite the newer one in the
  // store.
  if (isNewest()) yield* put(GoodsActions.getGoodsDetailSuccess(record, itemCode));
  return record;
}

/** Loads several products with one search. */
function* loadSeveral(codes: readonly string[]) {
  // The page is as large as the list, so one page has room for every product: two codes give a
  // page size of 2.
  const search = { query: codes.join(' '), currentPage: 0, pageSize: codes.length, fields: 'FULL', curr: 'HKD' };
  const { products = [] } = yield* call(ProductApi.searchProductList, search);
  for (const product of products)
    yield* put(GoodsActions.getGoodsDetailSuccess({ ...product, itemCode: product.code }));
}

/** Loads a product for its page. */
export function* getGoodsDetail({ itemCode, param, onFailure, onSuccess }: Action) {
  // Must be read before the first request, because the shopper can move on while it runs.
  const initialScreen = currentScreen();
  const codes = itemCode.split(',');
  yield* put(GoodsActions.fetchingGoodsList(true));
  yield* put(GoodsActions.setGoodsLoadingApi(true));
  let record: GoodsDetail | undefined;
  try {
    if (codes.length > 1) yield* loadSeveral(codes);
    else record = yield* loadOne(itemCode);
    if (param?.storeName) showCenteredToast(`${I18n.t('goodsDetail.pickUpStoreUpdated')}:\n${param.storeName}  `);
  } catch (error) {
    if (onFailure) onFailure();
    // The shopper may have moved to another screen during the attempts.
    else if (currentScreen() === initialScreen) NavigationService.goBack();
    // Anything that isn't an Error ends here quietly. The `finally` block runs in both cases, and
    // `onSuccess` in neither.
    if (error instanceof Error) throw error;
    return;
  } finally {
    yield* put(GoodsActions.fetchingGoodsList(false));
    yield* put(GoodsActions.setGoodsLoadingApi(false));
    Loading.hidden();
  }
  // Stands outside the `try`, so an exception in the callback isn't taken for a failed load. The
  // record is undefined after a search for several products or when the product wasn't found.
  onSuccess?.(record);
}

export function* addGoodsDetailReviews({
  data,
  onSuccess,
  onFailure,
}: ReturnType<typeof GoodsActions.addGoodsDetailReviews>) {
  Loading.showWater();
  try {
    const answer = yield* call(GoodsApi.addGoodsDetailReviews, data);
    yield* put(GoodsActions.addGoodsDetailReviewsSuccess(answer.data));
    onSuccess?.();
  } catch (error) {
    if (error instanceof Error) throw error;
    const refusal = error as ApiError;
    // A closed shop gets no alert here, but the caller's `onFailure` still runs.
    if (!isShopClosed(refusal)) alertError({ content: refusal.message || I18n.t('goodsDetail.reviewFailed') });
    onFailure?.(error);
  } finally {
    Loading.hidden();
  }
}

export const workers = { getGoodsDetail, addGoodsDetailReviews } satisfies Workers<typeof GoodsActions>;
