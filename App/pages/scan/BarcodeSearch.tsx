/*
 * Turns each code that the scanner reads into a product search and opens the first result, or
 * shows a toast if there is none. Two refs decide whether a code is taken: one is set while a
 * search runs, the other holds the retry question. A failed search opens that question before the
 * busy mark is cleared, so the scanner stays quiet in between.
 */
import { useRef } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Loading } from '@/components/loading/Loading';
import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { Scan } from '@/components/scan/Scan';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { ProductApi } from '@/services/product/ProductApi';
import { ScanListId } from '@/utils/scan/lists';

const ofCode = { currentPage: 0, pageSize: 10, sort: 'mostRelevant', fields: 'FULL', curr: 'HKD', brandRedirect: true };

/** Opens the product whose barcode is in front of the camera. */
export function BarcodeSearch() {
  const navigation = useAppNavigation();
  // A ref, not state, because the next read may come before a render and must already see the
  // change.
  const isBusy = useRef(false);
  const question = useRef<PopupHandle>(undefined);

  const search = async (code: string) => {
    if (isBusy.current) return;
    isBusy.current = true;
    Loading.show(true);
    FAEventLogger.sendSearchEventLog(code);
    try {
      const { products = [] } = await ProductApi.searchProductList({ ...ofCode, query: code });
      // The shopper may have left the screen meanwhile.
      if (!navigation.isFocused()) return;
      FAEventLogger.sendViewSearchReesultEventLog({}, code);
      FAEventLogger.sendScanSearchEventLog('barcode_search');
      const [product] = products;
      if (!product?.code)
        Toast.show(I18n.t('scan.productitemcode'), { duration: 2000, position: Toast.positions.CENTER });
      else
        navigation.singlePush('ProductDetail', {
          itemCode: product.code,
          searchType: ScanListId.barcode,
          baseProductData: product,
        });
    } catch {
      // Someone who has left the screen is not asked.
      if (navigation.isFocused()) offerRetry(code);
    } finally {
      // Also runs after the early return above. Otherwise, the scanner would ignore all further
      // codes.
      isBusy.current = false;
      Loading.hidden();
    }
  };

  /** Offers a retry, because a code that is still in view is not read again. */
  const offerRetry = (code: string) => {
    question.current = Popup.Confirm({
      title: I18n.t('scan.searchFailed'),
      okText: I18n.t('tryAgain'),
      // The new search passes the busy check, because the failed one has cleared its mark by now.
      onOk: (hidden) => hidden(() => void search(code)),
      onCancel: (hidden) => hidden(),
    });
  };

  return (
    <Scan
      onRead={({ data }) => void search(data)}
      shouldIgnore={() => isBusy.current || question.current?.isOpen?.() === true}
    />
  );
}
