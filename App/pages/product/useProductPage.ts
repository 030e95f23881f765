import { useIsFocused, useNavigation } from '@react-navigation/native';
import { startTransition, useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import type { ReviewPageData } from '@/components/product-page/DetailReview';
import type { ProductDetailParams } from '@/navigation/params';
import type { GoodsDetail } from '@/services/product/records';
import type { FlashSaleDetail } from '@/services/promotions/records';
import { useIsOffline } from '@/store/base/useIsOffline';
import { currentCartGuid, isExpressNow } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { stripBpPrefix } from '@/utils/cart/ids';
import { isCC, isHD } from '@/utils/cart/modes';
import { useNewDay } from '@/utils/resume/appState';
import { createProductPageLoader, destinationOf } from './createProductPageLoader';
import type { ProductPageData } from './productPageData';

/** The data that a page passes to its sections and its footer. All of it is about the page's own product. */
export interface ProductPage extends ProductPageData {
  visit: ProductDetailParams;
  /** Until it has loaded, the data of the card that opened the page. */
  product: GoodsDetail;
  isPending: boolean;
  isExpress: boolean;
  /** The delivery method of the cart. */
  isHD: boolean;
  isCC: boolean;
  lang?: string;
  host: ReviewPageData;
  reloadReviews: () => void;
}

const noProduct: GoodsDetail = {};
const noSale: FlashSaleDetail = {};

/** Everything that a product's page shows. It loads while the page is focused. */
export function useProductPage(visit: ProductDetailParams, goBack: () => void): ProductPage {
  const { itemCode, baseProductData = noProduct } = visit;
  const { isFocused: isInFront } = useNavigation();
  const [facts, setFacts] = useState<ProductPageData>({});
  const [{ handleStoreChange, reload, loadMissing, open, reloadReviews }] = useState(() =>
    createProductPageLoader(visit, {
      isInFront,
      goBack,
      // A transition, because twenty answers arrive while the shopper may already be scrolling.
      updatePage: (change) => startTransition(() => setFacts((previous) => ({ ...previous, ...change }))),
    }),
  );

  const record = useSelector(({ goods }: RootState) => goods.itemCodeToDetailMap[stripBpPrefix(itemCode)]);
  const destination = useSelector(destinationOf);
  const cart = useSelector(currentCartGuid);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) handleStoreChange();
  }, [isFocused, destination, cart, record, handleStoreChange]);
  useEffect(() => open(), [open]);
  useNewDay(reload);
  const isOffline = useIsOffline();
  useEffect(() => {
    if (!isOffline) loadMissing();
  }, [isOffline, loadMissing]);

  const isExpressCart = useSelector(isExpressNow);
  const isDelivered = useSelector(({ cart }: RootState) => isHD(cart.currentCart));
  const isCollected = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const product = record ?? baseProductData;
  const host = useMemo(
    () => ({ route: { params: { itemCode } }, goodsDetail: product, isLogin, onReviewSubmitted: reloadReviews }),
    [itemCode, product, isLogin, reloadReviews],
  );
  const isPending = !record;
  const isExpress = visit.isExpressDelivery || isExpressCart;
  // Memoized, so that re-rendering the page does not re-render its sections.
  return useMemo(
    () => ({
      ...facts,
      // Flash sales are for home delivery only.
      flashSale: isCollected ? noSale : facts.flashSale,
      visit,
      product,
      isPending,
      isExpress,
      isHD: isDelivered,
      isCC: isCollected,
      lang,
      host,
      reloadReviews,
    }),
    [facts, visit, product, isPending, isExpress, isDelivered, isCollected, lang, host, reloadReviews],
  );
}
