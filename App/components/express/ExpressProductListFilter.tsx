import { useEffect, useEffectEvent } from 'react';
import { useWindowDimensions } from 'react-native';
import { FilterView } from '@/components/filters/FilterView';
import { Modal } from '@/components/popup/Modal';
import type { ProductSearchResult } from '@/services/product/records';

export interface FilterPopupProps {
  filterProps: {
    /** The list's answer now, and its first one. */
    apiData: ProductSearchResult;
    firstTimeApiData?: ProductSearchResult;
    filterSortCustomConfig?: { cameFrom?: string };
    callAPI: (request: { query: string; isFilter: true }) => Promise<ProductSearchResult | undefined>;
    onApplyBtnClick: (result: ProductSearchResult) => void;
    onCancelBtnClick: () => void;
  };
}

/** The pane that narrows an express list. It is there as long as it is open. */
export function ExpressProductListFilter({ filterProps }: FilterPopupProps) {
  const { width } = useWindowDimensions();
  const open = useEffectEvent(() => {
    const { apiData, firstTimeApiData = apiData, filterSortCustomConfig, callAPI, onApplyBtnClick } = filterProps;
    const close = () => pane.hidden(filterProps.onCancelBtnClick);
    const pane = new Modal({
      animationType: 'fade',
      fillsWindow: true,
      maskOpacity: 0.5,
      backgroundOnPress: close,
      response: apiData,
      orgResponse: firstTimeApiData,
      wholeQuery: firstTimeApiData.currentQuery?.query?.value,
      cameFrom: filterSortCustomConfig?.cameFrom,
      right: 0,
      paneWidth: width,
      search: (query: string) => callAPI({ query, isFilter: true }),
      onApply(result: ProductSearchResult) {
        onApplyBtnClick(result);
        close();
      },
      children: FilterView,
    });
    pane.show();
    return pane;
  });
  useEffect(() => {
    const pane = open();
    return () => pane.hidden();
  }, []);
  return null;
}
