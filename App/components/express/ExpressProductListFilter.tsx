import { useState } from 'react';
import { FilterPane } from '@/components/filters/FilterPane';
import { isFacetNamed } from '@/library/productList/search';
import type { ProductSearchResult } from '@/services/product/records';
import { expressPaneFacets } from '@/utils/filters/paneFacets';

export interface FilterPopupProps {
  filterProps: {
    /** The list's current response. */
    apiData: ProductSearchResult;
    /** The response before any filter was applied. */
    firstTimeApiData?: ProductSearchResult;
    filterSortCustomConfig?: { cameFrom?: string };
    hiddenFilterItem?: readonly string[];
    callAPI: (request: { query: string; isFilter: true }) => Promise<ProductSearchResult | undefined>;
    onApplyBtnClick: (result: ProductSearchResult) => void;
    onCancelBtnClick: () => void;
  };
}

/** The filter pane of an express list. It opens when it is mounted. */
export function ExpressProductListFilter({ filterProps }: FilterPopupProps) {
  const { filterSortCustomConfig, hiddenFilterItem, callAPI, onApplyBtnClick, onCancelBtnClick } = filterProps;
  // The list may change while the pane closes.
  const [{ apiData, firstTimeApiData = apiData }] = useState(filterProps);
  return (
    <FilterPane
      response={apiData}
      orgResponse={firstTimeApiData}
      wholeQuery={firstTimeApiData.currentQuery?.query?.value}
      facetsToShow={(facets) =>
        expressPaneFacets(
          facets.filter((facet) => !isFacetNamed(facet, hiddenFilterItem)),
          filterSortCustomConfig?.cameFrom,
        )
      }
      search={(query) => callAPI({ query, isFilter: true })}
      onApply={(result) => onApplyBtnClick(result)}
      onClosed={onCancelBtnClick}
    />
  );
}
