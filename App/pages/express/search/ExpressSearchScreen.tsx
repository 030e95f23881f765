import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppTrace, AppTraceActionType } from '@/analytics/telemetry/AppTrace';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { withExpressCart } from '@/components/express/withExpressCart';
import { useAnswer } from '@/components/kit/useAnswer';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { releaseSearchFocus } from '@/components/search/SearchFocusHelpers';
import { PlpPdpSplitView } from '@/components/split/PlpPdpSplitView';
import { usePlpPdpSplit } from '@/components/split/usePlpPdpSplit';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { ProductApi } from '@/services/product/ProductApi';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import { TestIds } from '@/utils/testIds';
import { safeDecode } from '@/utils/text';
import { ExpressCartBadge } from '../ExpressCartBadge';
import { ExpressSearchDefaultState } from './ExpressSearchDefaultState';
import { ExpressSearchHeader } from './ExpressSearchHeader';
import { ExpressSearchShowProductsState } from './ExpressSearchShowProductsState';
import { ExpressSearchTypingState } from './ExpressSearchTypingState';
import { getHotKeyWordSuccess } from './getHotKeyWordSuccess';

/** In a query, ":" would end the search text. */
const queryOf = (words: string) => encodeURIComponent(words.replaceAll(':', ' ').trim());

/**
 * Searches for products with express delivery. As in the usual search, the results open as another screen, where the
 * search text can be changed, too.
 */
function ExpressSearchScreen() {
  const navigation = useAppNavigation();
  const { keyword, query } = useRoute<RouteProp<RouteParams, 'ExpressSearchScreen'>>().params ?? {};
  const [searchText, setSearchText] = useState(keyword ?? '');
  const [isEdited, setEdited] = useState(false);
  const [searchCount, setSearchCount] = useState(0);
  const hasResults = keyword !== undefined && !isEdited;
  const split = usePlpPdpSplit({ enabled: hasResults });
  const { answer: hotKeywords = [] } = useAnswer({
    key: hasResults ? undefined : I18n.locale,
    isPublic: true,
    request: async () => getHotKeyWordSuccess(await ProductApi.getCmsResponse()),
  });

  const onSearchPress = (typed: string, newQuery?: string) => {
    releaseSearchFocus();
    const hasWords = typed.trim() !== '';
    const searchWords = hasWords ? typed : (hotKeywords[0]?.linkName ?? '');
    const nextSearch = { keyword: hasWords ? typed : '', query: newQuery ?? queryOf(searchWords) };
    // A double tap counts once.
    if (!nextSearch.query || !navigation.isFocused()) return;
    AppTrace.startTrace(AppTraceActionType.SEARCH_RESULT_PAGE_HDE);
    if (hasWords) {
      setSearchText(typed);
      UxcamEvents.searchEvent({ text: typed, delivery_method: 'home_express' });
      AppStore.dispatch(SearchActions.setExpressSearchHistory(typed));
    }
    if (keyword === undefined) navigation.push('ExpressSearchScreen', nextSearch);
    else {
      navigation.setParams(nextSearch);
      setEdited(false);
      setSearchCount(searchCount + 1);
    }
  };
  const renderBody = () => {
    if (hasResults) {
      const currentQuery = query ?? queryOf(keyword);
      // Each search gets a new list, even if the text is the same.
      return (
        <ExpressSearchShowProductsState
          key={searchCount}
          query={currentQuery}
          searchText={keyword || safeDecode(currentQuery)}
        />
      );
    }
    if (searchText.trim()) return <ExpressSearchTypingState searchText={searchText} onSearchPress={onSearchPress} />;
    return <ExpressSearchDefaultState hotKeywords={hotKeywords} onSearchPress={onSearchPress} />;
  };
  return (
    <PlpPdpSplitView
      split={split}
      testID={TestIds.deliveryAddressExpressViewSearchHeader}
      left={
        <View style={styles.page}>
          <ExpressSearchHeader
            searchText={searchText}
            onChangeText={(text) => {
              setSearchText(text);
              setEdited(true);
            }}
            onSearchPress={onSearchPress}
          />
          {renderBody()}
          <ExpressCartBadge />
        </View>
      }
    />
  );
}

export default withExpressCart(ExpressSearchScreen);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
