import { CommonActions, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { releaseSearchFocus } from '@/components/search/SearchFocusHelpers';
import type { RouteParams, SearchOptions } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import { openHotKeyword } from './hotKeyword';

/** Returns whether the words were searched. Some words open a page instead. */
export type Search = (words: string, more?: SearchOptions) => boolean;

/** Whether a search screen shows results. For the screen with the search field, `keyword` is undefined. */
export const hasResults = (params?: object) =>
  params !== undefined && 'keyword' in params && params.keyword !== undefined;
export const useSearchParams = () => useRoute<RouteProp<RouteParams, 'Search'>>().params ?? {};

/**
 * The search field and the results are separate screens, so that going back from the results leads to the field on
 * every device. This passes the current words to the screen below, and returns whether there is one.
 */
export function useUpdateSearchField() {
  const navigation = useAppNavigation();
  const { key } = useRoute();
  return useCallback(
    (params: NonNullable<RouteParams['Search']>) => {
      const { routes } = navigation.getState();
      const routeBelow = routes[routes.findIndex((route) => route.key === key) - 1];
      const isThere = routeBelow?.name === 'Search' && !hasResults(routeBelow.params);
      if (isThere) navigation.dispatch({ ...CommonActions.setParams(params), source: routeBelow.key });
      return isThere;
    },
    [navigation, key],
  );
}

/** Opens the results for the words, or the page that they link to. */
export function useSearch(): Search {
  const navigation = useAppNavigation();
  const tellWords = useUpdateSearchField();
  const { cameFrom, name, code, categoryCode, placeHolder, keyword } = useSearchParams();
  return useCallback(
    (words, search) => {
      // Ignores the second tap of a double tap.
      if (!navigation.isFocused()) return false;
      releaseSearchFocus();
      if (openHotKeyword(words)) return false;
      const { searchHistory } = AppStore.getState().search;
      if (words.trim() && !searchHistory.includes(words.trim()))
        AppStore.dispatch(SearchActions.setSearchHistory(words));
      if (keyword === undefined) {
        navigation.setParams({ words });
        navigation.push('Search', { cameFrom, name, code, categoryCode, placeHolder, keyword: words, search });
        return true;
      }
      tellWords({ words });
      navigation.setParams({ keyword: words, search });
      return true;
    },
    [navigation, tellWords, cameFrom, name, code, categoryCode, placeHolder, keyword],
  );
}
