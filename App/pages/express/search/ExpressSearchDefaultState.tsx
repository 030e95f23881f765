import { Text } from 'react-native';
import { useSelector } from 'react-redux';
import { AppTrace, AppTraceActionType } from '@/analytics/telemetry/AppTrace';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { KeywordTags } from '@/components/search/KeywordTags';
import { SearchCard } from '@/components/search/SearchCard';
import { SuggestionsScroll } from '@/components/search/SuggestionsScroll';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import SearchActions from '@/store/search/slice';
import { TestIds, testID } from '@/utils/testIds';
import { categoryCodeIn, type ExpressHotKeyword } from './getHotKeyWordSuccess';

interface Props {
  hotKeywords: readonly ExpressHotKeyword[];
  onSearchPress: (words: string) => void;
}

/** Shown before the shopper types: the member's latest searches, and categories that the shop recommends. */
export function ExpressSearchDefaultState({ hotKeywords, onSearchPress }: Props) {
  const navigation = useAppNavigation();
  const history = useSelector(({ base, search }: RootState) => (base.isLogin ? search.expressSearchHistory : []));
  const openCategory = (word: string) => {
    const categoryCode = categoryCodeIn(hotKeywords.find(({ linkName }) => linkName === word)?.url);
    if (!categoryCode) return;
    AppTrace.startTrace(AppTraceActionType.SEARCH_RESULT_PAGE_HDE);
    navigation.singlePush('ExpressProductListScreen', { categoryCode, level: 2 });
  };
  return (
    <SuggestionsScroll>
      {history.length > 0 && (
        <SearchCard
          title={I18n.t('expressSearch.saerchHistory')}
          titleID={TestIds.deliveryExpressModeTextLoginHistoryClearTitle}
          accessory={
            <Touchable
              {...testID(TestIds.deliveryExpressModeButtonLoginHistoryClear)}
              visibleSize={20}
              onPress={() => void AppStore.dispatch(SearchActions.clearExpressSearchHistory())}
            >
              <Text {...testID(TestIds.deliveryExpressModeTextLoginHistoryClear)} style={textStyles.link}>
                {I18n.t('expressSearch.clearSaerchHistory')}
              </Text>
            </Touchable>
          }
        >
          <KeywordTags
            words={history}
            tagID={TestIds.deliveryExpressModeButtonHistoryItemName}
            textID={TestIds.deliveryExpressModeTextHistoryItemName}
            onPress={onSearchPress}
          />
        </SearchCard>
      )}
      {hotKeywords.length > 0 && (
        <SearchCard title={I18n.t('expressSearch.hotKeyword')} titleID={TestIds.deliveryExpressModeTextHotKeywordName}>
          <KeywordTags
            words={hotKeywords.map(({ linkName }) => linkName)}
            tagID={TestIds.deliveryExpressModeButtonHotKeywordItemName}
            textID={TestIds.deliveryExpressModeTextHotKeywordItemName}
            onPress={openCategory}
          />
        </SearchCard>
      )}
    </SuggestionsScroll>
  );
}
