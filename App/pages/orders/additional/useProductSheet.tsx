import { useEffect, useState, type ReactNode } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { dismissSheets } from '@/components/sheet/SheetHost';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import SearchActions from '@/store/search/slice';
import { AdditionalProductBottomSheet, bottomSheetType } from './AdditionalProductBottomSheet';

const SHEET = ['87.7%'];

interface Options {
  /** The screen's tag in session recordings, set again when the sheet closes. */
  tag: Parameters<typeof UxcamService.setScreenTag>[0];
  /** The list's name in analytics. */
  list: string;
  /** Renders the product's row at the top of the sheet. */
  renderCard: (code: string) => ReactNode;
}

/** The bottom sheet of a product list, which shows a product or the terms. */
export function useProductSheet({ tag, list, renderCard }: Options) {
  const [display, setDisplay] = useState<(typeof bottomSheetType)[keyof typeof bottomSheetType]>();
  // Kept when the sheet closes, so that the same product shows immediately when it opens again.
  const [code, setCode] = useState<string>();
  const isOpen = display !== undefined;

  useEffect(() => {
    if (!isOpen) UxcamService.setScreenTag(tag);
  }, [isOpen, tag]);
  useEffect(() => {
    if (!code) return undefined;
    // Retries take a while: by the time they fail, another product or screen may be open.
    let isWanted = true;
    const onFailure = () => {
      if (!isWanted) return;
      dismissSheets();
      setCode(undefined);
    };
    AppStore.dispatch(
      GoodsActions.getGoodsDetail(
        code,
        undefined,
        onFailure,
        (detail) => detail && FAEventLogger.sendAdditionalOrderViewItemLog(detail, list, list),
      ),
    );
    AppStore.dispatch(GoodsActions.setTempProductCode(code));
    AppStore.dispatch(SearchActions.setViewedProductCode(code));
    FAEventLogger.sendAdditionalOrderScreenViewEvent('product');
    return () => {
      isWanted = false;
    };
  }, [code, list]);

  return {
    openTerms: () => setDisplay(bottomSheetType.eventDetail),
    openProduct: (productCode?: string) => {
      if (!productCode) return;
      setCode(productCode);
      setDisplay(bottomSheetType.productDetail);
    },
    sheet: isOpen && (
      <AutoOpenSheet snapPoints={SHEET} onClosed={() => setDisplay(undefined)}>
        <AdditionalProductBottomSheet
          bottomSheetDisplay={display}
          currentPdpPorduct={code}
          card={code && renderCard(code)}
        />
      </AutoOpenSheet>
    ),
  };
}
