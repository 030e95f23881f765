import { useState } from 'react';
import { AppTrace, AppTraceActionType } from '@/analytics/telemetry/AppTrace';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { PlpPaneProductList } from '@/components/express/PlpPaneProductList';
import { NothingFoundMessage } from '@/components/search/NothingFoundMessage';
import { ProductSourceType } from '@/library/productList/enums';
import { SortType } from '@/utils/listing/SortType';

interface Props {
  query: string;
  searchText: string;
}

/** The search results. Keywords that open a page in the usual shop find products here. */
export function ExpressSearchShowProductsState({ query, searchText }: Props) {
  const [isEmpty, setEmpty] = useState(false);
  if (isEmpty) return <NothingFoundMessage words={searchText} />;
  return (
    <PlpPaneProductList
      cameFrom="search"
      source={{ type: ProductSourceType.rawQuery, data: query }}
      defaultSortValue={SortType.Most_relevant}
      addOnApiParam="&useDefaultSearch=false&filterOOS=true&brandRedirect=false"
      getFirstTimeAPIData={({ pagination }) => {
        AppTrace.stopTrace(AppTraceActionType.SEARCH_RESULT_PAGE_HDE);
        if (pagination?.totalResults !== 0) return;
        UxcamEvents.searchNoResult(searchText, true);
        setEmpty(true);
      }}
    />
  );
}
