import { call, put, select } from 'typed-redux-saga';
import { productListInfo } from '@/analytics/crash/contexts';
import { Loading } from '@/components/loading/Loading';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { ListingAnswer } from '@/services/product/listings';
import { ProductApi } from '@/services/product/ProductApi';
import { searchLocationParams } from '@/utils/listing/stockLocationParams';
import { setFilterCacheByFacets } from '../filters/sagas';
import { fetchListingPage, putSearchResults } from '../product/listSagas';
import { normalizeSearchResult } from '../product/normalizeSearchResult';
import type { GoodsListRequest } from '../product/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import { beginListRequest } from './beginListRequest';
import SearchActions from './slice';

type Action = ReturnType<typeof SearchActions.searchGoodsList>;

/** Requests the results of a filter without storing them. */
function* preview({ cameFrom, ranking, ...data }: GoodsListRequest, storeNumber?: string) {
  const { query, sort, ignoreSort, filterOOS } = data;
  const request = { query, sort, ignoreSort, filterOOS, storeNumber, currentPage: 0 };
  return ranking
    ? yield* call(ProductApi.searchProductListTopRanking<ListingAnswer>, {
        ...request,
        ranking,
        pageSize: 10,
        fields: 'FULL',
        curr: 'HKD',
      })
    : yield* call(GoodsApi.getFilterGoodsList, { ...request, cameFrom });
}

function* search({ data, onSuccess, onFailure }: Action) {
  const locationParams = yield* select(({ cart }: RootState) => searchLocationParams(cart.currentCart));
  if (data.isFilter === true && !data.filterResponse && !data.currentPage) {
    const answer = yield* preview(data, locationParams.storeNumber);
    return answer.data ? onSuccess?.(undefined, answer.data) : onFailure?.(answer);
  }
  const isOnScreen = data.cameFrom === 'search';
  const isWanted = isOnScreen ? yield* beginListRequest('productDataList', !data.currentPage) : undefined;
  if (data.currentPage === 0 && !data.filterResponse) yield* put(SearchActions.setSearchLoading(true));
  const { answer, isFilter } = yield* fetchListingPage(data, locationParams);
  if (!answer.data) return onFailure?.(answer);

  const response = normalizeSearchResult(answer.data);
  // An older answer is passed to its caller, but not shown in the list.
  if (!isWanted || (yield* isWanted())) {
    if (isOnScreen) yield* putSearchResults(data, response, isFilter);
    if (data.cameFrom !== 'PDP') productListInfo(response);
    if (data.navigateAction) yield* put(data.navigateAction);
    // A carousel of advertised products has no `cameFrom`, and must not replace the filters of the current list.
    if (data.cameFrom && response.facets?.length)
      yield* setFilterCacheByFacets(response.facets, data.query?.includes('isSDD'));
  }
  return onSuccess?.(response.products, response, isFilter);
}

let runningRequests = 0;

/** Searches by keyword, or by the selected filters. If that fails, the HTTP client has already shown the error. */
export function* searchGoodsList(action: Action) {
  runningRequests += 1;
  try {
    yield* search(action);
  } catch (error) {
    action.onFailure?.(error);
    if (error instanceof Error) throw error;
  } finally {
    runningRequests -= 1;
    // Another search may still be running.
    if (!runningRequests) yield* put(SearchActions.setSearchLoading(false));
    Loading.hidden();
  }
}

export const workers = { searchGoodsList } satisfies Workers<typeof SearchActions>;
