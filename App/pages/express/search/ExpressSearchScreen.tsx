import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppTrace, AppTraceActionType } from '@/analytics/telemetry/AppTrace';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { ExpressCartBadge } from '@/components/express/ExpressCartBadge';
import { withExpressCart } from '@/components/express/withExpressCart';
import { useAnswer } from '@/components/kit/useAnswer';
import { releaseSearchFocus } from '@/components/search/SearchFocusHelpers';
import { PlpPdpSplitView } from '@/components/split/PlpPdpSplitView';
import { usePlpPdpSplit } from '@/components/split/usePlpPdpSplit';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { ProductApi } from '@/services/product/ProductApi';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import { TestIds } from '@/utils/testIds';
import { ExpressSearchDefaultState } from './ExpressSearchDefaultState';
import { ExpressSearchHeader } from './ExpressSearchHeader';
import { ExpressSearchShowProductsState } from './ExpressSearchShowProductsState';
import { ExpressSearchTypingState } from './ExpressSearchTypingState';
import { getHotKeyWordSuccess } from './getHotKeyWordSuccess';

/** The list takes ":" for the end of the words. */
const queryOf = (words: string) => encodeURIComponent(words.replaceAll(':', ' ').trim());

/** Finds products that come by express delivery. */
function ExpressSearchScreen() {
  const [searchText, setSearchText] = useState('');
  const [found, setFound] = useState<{ query: string; words: string; round: number }>();
  const split = usePlpPdpSplit({ enabled: found !== undefined });
  const { answer: hotKeywords = [] } = useAnswer({
    key: I18n.locale,
    isPublic: true,
    ask: async () => getHotKeyWordSuccess(await ProductApi.getCmsResponse()),
  });

  const onSearchPress = (typed: string, query = queryOf(typed)) => {
    releaseSearchFocus();
    const words = typed.trim() ? typed : (hotKeywords[0]?.linkName ?? '');
    if (!words) return;
    AppTrace.startTrace(AppTraceActionType.SEARCH_RESULT_PAGE_HDE);
    if (typed.trim()) {
      setSearchText(typed);
      UxcamEvents.searchEvent({ text: typed, delivery_method: 'home_express' });
      AppStore.dispatch(SearchActions.setExpressSearchHistory(typed));
    }
    setFound((old) => ({ words, query: query || queryOf(words), round: (old?.round ?? 0) + 1 }));
  };
  const body = () => {
    // Each search has a list of its own, also one for the same words.
    if (found) return <ExpressSearchShowProductsState key={found.round} query={found.query} searchText={found.words} />;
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
              setFound(undefined);
            }}
            onSearchPress={onSearchPress}
          />
          {body()}
          <ExpressCartBadge />
        </View>
      }
    />
  );
}

export default withExpressCart(ExpressSearchScreen);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
