import { useCallback, useDeferredValue, useEffect, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { DIRECT_SEARCH } from '@/analytics/events/FAEventNames';
import { SearchBar } from '@/components/header/SearchBar';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { isPrefixEitherWay } from '@/components/search/isPrefixEitherWay';
import { SearchField } from '@/components/search/SearchField';
import { SuggestionsScroll } from '@/components/search/SuggestionsScroll';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { LandingPanel } from './landing/LandingPanel';
import { useScanTooltip } from './landing/useScanTooltip';
import { SuggestionPanel } from './typing/SuggestionPanel';
import { TopResultsPanel } from './typing/TopResultsPanel';
import { useSearchSuggestions } from './typing/useSearchSuggestions';
import { useSearch, useSearchParams, type Search } from './useSearch';

const MAX_LENGTH = 100;

/** The search field, with suggestions for the typed words, and general ones before the shopper types. */
export function SearchInputPage() {
  const { placeHolder, cameFrom, code, words: initialWords = '', isEdited = false } = useSearchParams();
  const isInStore = cameFrom === 'flagShipStore';
  const navigation = useAppNavigation();
  const searchFor = useSearch();
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const tooltip = useScanTooltip();
  const [isFresh, setFresh] = useState(true);
  const [words, setWords] = useState(initialWords);
  const [previousWords, setPreviousWords] = useState(initialWords);
  if (previousWords !== initialWords) {
    setPreviousWords(initialWords);
    setWords(initialWords);
  }
  const { suggestions, brands } = useSearchSuggestions(words, code);
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useEffect(() => {
    if (!isEdited) return;
    field.current?.focus();
    navigation.setParams({ isEdited: undefined });
  }, [isEdited, navigation]);

  const search = useCallback<Search>(
    (searchWords, options) => {
      const isSearched = searchFor(searchWords, options);
      if (isSearched) {
        setFresh(false);
        setWords(searchWords);
      }
      return isSearched;
    },
    [searchFor],
  );
  // Deferred, so that typed letters appear before anything else renders.
  const typed = useDeferredValue(words);
  const isTyping = typed.trim() !== '';
  return (
    <View style={styles.page}>
      <SearchBar>
        <SearchField
          ref={field}
          {...testID(TestIds.inputSearch)}
          value={words}
          accessibilityLabel={I18n.t('accessibility_search_field')}
          placeholder={placeHolder ?? I18n.t(isInStore ? 'flagshipStore.searchHere' : 'accessibility_search_field')}
          autoFocus
          autoCapitalize="none"
          maxLength={MAX_LENGTH}
          onChangeText={(text) => {
            setWords(text);
            // The button that clears the field has taken the focus from it.
            if (!text) field.current?.focus();
          }}
          onSubmitEditing={({ nativeEvent: { text } }) => {
            FAEventLogger.sendSearchEventLog(text, DIRECT_SEARCH);
            search(text);
          }}
          style={styles.field}
        />
      </SearchBar>
      {isTyping && (
        <SuggestionsScroll>
          {suggestions && isPrefixEitherWay(typed, suggestions.typed) && (
            <SuggestionPanel suggestions={suggestions} brands={brands} search={search} />
          )}
          <TopResultsPanel words={typed} search={search} />
        </SuggestionsScroll>
      )}
      {/* Stays mounted, to keep its data for when the field is cleared. */}
      <SuggestionsScroll style={isTyping && styles.hidden}>
        <LandingPanel
          // Members and guests have different favourites.
          key={String(isLogin)}
          search={search}
          isInStore={isInStore}
          isFresh={isFresh}
          tooltip={tooltip}
        />
      </SuggestionsScroll>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  field: { flex: 1, paddingHorizontal: 0, backgroundColor: palette.card },
  hidden: { display: 'none' },
});
