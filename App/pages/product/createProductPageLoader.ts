import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { Popup, type HidePopup, type PopupHandle } from '@/components/popup/Popup';
import { palette } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import type { ProductDetailParams } from '@/navigation/params';
import { lostCallCount } from '@/services/http/failures';
import { ignoreNotFound } from '@/services/http/notFound';
import type { Breadcrumb } from '@/services/product/pageRecords';
import type { GoodsDetail } from '@/services/product/records';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import type { FlashSaleDetail } from '@/services/promotions/records';
import AppStore from '@/store/AppStore';
import { currentCartGuid, isExpressNow } from '@/store/cart/selectors';
import { fetchStockStatus } from '@/store/product/questions';
import GoodsActions from '@/store/product/slice';
import type { RootState } from '@/store/reducers';
import SearchActions from '@/store/search/slice';
import { stripBpPrefix } from '@/utils/cart/ids';
import { isCC } from '@/utils/cart/modes';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { scheduleAt } from '@/utils/dates/scheduleAt';
import { isSaleRunning } from './flashSale';
import { loadDataForCart, loadDataForDestination, loadPageData, loadPromotions, loadReviews } from './loadPageData';
import type { ProductPageData, ReceiveData } from './productPageData';
import { createListReporter, reportBuyableView, reportProductView } from './reports';
import { requestInBackground } from './requestInBackground';

interface Page {
  isInFront: () => boolean;
  goBack: () => void;
  updatePage: (change: Partial<ProductPageData>) => void;
}

const { dispatch, getState } = AppStore;
const TIMEOUT = 2000;

/** Identifies the destination of the cart, which stock and delivery depend on. */
export const destinationOf = ({ cart: { currentCart } }: RootState) =>
  [currentCart.deliveryMode?.code, currentCart.selectedDistrict, currentCart.pickupStore?.zuduStoreNumber].join(' ');

const warnOfDelivery = () =>
  Toast.show(I18n.t('promotion.deliveryMethodAlertText'), {
    duration: 5000,
    position: Toast.positions.ABOVE_BOTTOMBAR,
    backgroundColor: palette.dark,
  });

/**
 * Loads the data of one product's page, and reloads it when it may have changed. Of several requests for the same data
 * only the newest counts, even if an older one is answered later.
 */
export function createProductPageLoader(visit: ProductDetailParams, { isInFront, goBack, updatePage }: Page) {
  const { itemCode } = visit;
  const code = stripBpPrefix(itemCode);
  const questions = createLatestGuard<keyof ProductPageData>();
  const reportListView = createListReporter();
  let hasEnded = false;
  let destination: string | undefined;
  let cart: string | undefined;
  /** The loading state of the product itself. After a failure, the next `handleStoreChange` tries again. */
  let progress: 'none' | 'loading' | 'loaded' = 'none';
  /** `lostCallCount` when the product was last requested. */
  let earlierLosses = 0;
  let isReported = false;
  let isSaleKnown = false;
  let forgetSale = () => {};
  let question: PopupHandle | undefined;

  const getLoadedDetail = () => getState().goods.itemCodeToDetailMap[code];
  const isOpened = () => getState().goods.requestedDetail === code;
  const isExpress = () => visit.isExpressDelivery || isExpressNow(getState());
  const receive: ReceiveData = (name) => {
    const isNewest = questions.start(name);
    return (value) => {
      if (isNewest() && !hasEnded) updatePage({ [name]: value });
    };
  };

  function onFailure() {
    progress = 'none';
    if (getLoadedDetail() || !isInFront() || question?.isOpen?.()) return;
    // A link may have opened another screen meanwhile.
    const closeAndRun = (action: () => void) => (hidden: HidePopup) => {
      hidden();
      if (!hasEnded && isInFront()) action();
    };
    question = Popup.Confirm({
      animationType: 'fade',
      title: I18n.t('goodsDetail.offlineProductAlertTitle'),
      content: I18n.t('goodsDetail.offlineProductAlertMessage'),
      okText: I18n.t('tryAgain'),
      cancelText: I18n.t('goodsDetail.offlineProductGoBack'),
      onOk: closeAndRun(handleStoreChange),
      onCancel: closeAndRun(goBack),
    });
  }

  function onRecord(product?: GoodsDetail) {
    progress = 'loaded';
    receive('isUnknown')(!product);
    // A page below another product's page requests nothing more, because it reloads when the shopper returns to it.
    if (!product || !isOpened()) return;
    const report = isReported
      ? undefined
      : (path: readonly Breadcrumb[]) => reportProductView(product, path, visit, isExpress());
    if (!isReported) reportBuyableView(product, visit);
    isReported = true;
    loadPageData(product, { itemCode, isExpress: isExpress(), receive, reportListView }, report);
  }

  function loadProduct() {
    const isNewest = questions.start('isUnknown');
    const ifNewest =
      <Args extends unknown[]>(action: (...args: Args) => void) =>
      (...args: Args) => {
        if (isNewest() && !hasEnded) action(...args);
      };
    progress = 'loading';
    earlierLosses = lostCallCount();
    const trace = isExpress() ? 'pdp_hde' : 'pdp_normal';
    AppTrace.startTrace(trace);
    const onSuccess = (product?: GoodsDetail) => {
      AppTrace.stopTrace(trace);
      // Render the product before requesting anything else about it.
      setTimeout(ifNewest(onRecord), 0, product);
    };
    dispatch(GoodsActions.getGoodsDetail(itemCode, undefined, ifNewest(onFailure), onSuccess));
    loadFlashSale();
    dispatch(GoodsActions.setTempProductCode(itemCode));
    dispatch(SearchActions.setViewedProductCode(itemCode));
  }

  function loadFlashSale() {
    const isNewest = questions.start('flashSale');
    const showSale = (sale: FlashSaleDetail) => {
      if (!isNewest() || hasEnded) return;
      updatePage({ flashSale: sale });
      forgetSale();
      // The price, the countdown and the footer change when the sale starts and when it ends.
      forgetSale = scheduleAt([sale.startDate, sale.endDate], () => {
        updatePage({ flashSale: { ...sale } });
        // Waits a little before asking again, because the server's clock can be behind.
        if (!isSaleRunning(sale)) setTimeout(reloadAfterSale, TIMEOUT);
      });
    };
    if (!getState().base.buConfig?.QUEUE_IT?.FLASH_SALE) return showSale({});
    // The price waits for the answer, but no longer than `TIMEOUT`.
    setTimeout(() => isSaleKnown || showSale({}), TIMEOUT);
    requestInBackground(async () => {
      const sale = (await ignoreNotFound(PromotionApi.getFlashSaleGoodsDetail(itemCode))) ?? {};
      isSaleKnown = true;
      showSale(sale);
      if (isSaleRunning(sale) && isCC(getState().cart.currentCart) && isInFront()) warnOfDelivery();
    });
  }

  /**
   * After a sale, the product may be in another one, and has other prices and offers. Many shoppers may have the page
   * open, so nothing else is requested. A covered page reloads when the shopper returns to it.
   */
  function reloadAfterSale() {
    if (hasEnded) return;
    if (!isInFront()) {
      progress = 'none';
      return;
    }
    loadFlashSale();
    dispatch(GoodsActions.getGoodsDetail(itemCode, undefined, onFailure));
    loadPromotions(itemCode, receive);
  }

  function handleStoreChange() {
    const hasMoved = destination !== destinationOf(getState());
    // The saved destination is available before the cart, but the server knows the destination only through the cart.
    const hasOtherCart = cart !== currentCartGuid(getState());
    destination = destinationOf(getState());
    cart = currentCartGuid(getState());
    const product = progress === 'loaded' ? getLoadedDetail() : undefined;
    const isCurrent = isOpened() && (progress === 'loading' || product !== undefined);
    if (isCurrent && !hasMoved && !hasOtherCart) return;
    if (hasMoved) updatePage({ stock: undefined, deliverySlot: undefined });
    requestInBackground(() => fetchStockStatus(itemCode).then(receive('stock')));
    const request = { itemCode, isExpress: isExpress(), receive, reportListView };
    if (!isCurrent) loadProduct();
    else if (product && hasMoved) loadDataForDestination(product, request);
    else if (product) loadDataForCart(request);
  }

  const reload = () => {
    progress = 'none';
    if (isInFront()) handleStoreChange();
  };

  return {
    /**
     * Loads missing or outdated data. To be called when the page gets focus, and when the cart or its destination
     * changes.
     */
    handleStoreChange,
    /** To be called when everything may have changed, such as on another day. */
    reload,
    /** To be called when the connection is back. Sections without data are hidden, and have no button for a retry. */
    loadMissing: () => {
      if (lostCallCount() > earlierLosses && !question?.isOpen?.()) reload();
    },
    /** To be called when a review has been written. */
    reloadReviews: () => {
      loadReviews(itemCode, receive);
      // Contains the average rating and the number of reviews.
      dispatch(GoodsActions.getGoodsDetail(itemCode, undefined, onFailure));
    },
    /** Called when the page mounts. Returns the cleanup for when it unmounts, after which all answers are dropped. */
    open: () => {
      hasEnded = false;
      return () => {
        hasEnded = true;
        forgetSale();
      };
    },
  };
}
