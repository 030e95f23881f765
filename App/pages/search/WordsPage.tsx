import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type TextInput } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { DIRECT_SEARCH } from '@/analytics/events/FAEventNames';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette } from '@/components/theme';
import type { RootState } from '@/store/reducers';
import { LandingPanel } from './landing/LandingPanel';
import { useScanTooltip } from './landing/useScanTooltip';
import { SearchField } from './SearchField';
import { AssociationPanel } from './typing/AssociationPanel';
import { SuggestionPanel } from './typing/SuggestionPanel';
import { useOffers } from './typing/useOffers';
import { useSearch, useSearchParams, type Search } from './useSearch';

/** Where the words are typed, with what is offered for them and before the first letter. */
export function WordsPage() {
  const { placeHolder, cameFrom, code, words: given = '', isEdited = false } = useSearchParams();
  const navigation = useAppNavigation();
  const searchFor = useSearch();
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const tooltip = useScanTooltip();
  const [isFresh, setFresh] = useState(true);
  const [words, setWords] = useState(given);
  const [told, setTold] = useState(given);
  if (told !== given) {
    setTold(given);
    setWords(given);
  }
  const { offers, brands } = useOffers(words, code);
  const field = useRef<TextInput>(null);
  useEffect(() => {
    if (!isEdited) return;
    field.current?.focus();
    navigation.setParams({ isEdited: undefined });
  }, [isEdited, navigation]);

  const search = useCallback<Search>(
    (...wanted) => {
      setFresh(false);
      searchFor(...wanted);
    },
    [searchFor],
  );
  const isTyping = words.trim() !== '';
  return (
    <View style={styles.page}>
      <SearchField
        ref={field}
        words={words}
        placeholder={placeHolder}
        autoFocus
        onChange={setWords}
        onClear={() => {
          setWords('');
          field.current?.focus();
        }}
        onSubmit={(typed) => {
          FAEventLogger.sendSearchEventLog(typed, DIRECT_SEARCH);
          search(typed);
        }}
      />
      {isTyping && (
        <ScrollView {...scrolling}>
          {offers && <SuggestionPanel offers={offers} brands={brands} search={search} />}
          <AssociationPanel words={words} search={search} />
        </ScrollView>
      )}
      {/* What it has loaded stays for when the box is emptied. */}
      <ScrollView {...scrolling} style={isTyping && styles.hidden}>
        <LandingPanel
          // Another member has other favourites.
          key={String(isLogin)}
          search={search}
          isInStore={cameFrom === 'flagShipStore'}
          isFresh={isFresh}
          tooltip={tooltip}
        />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { gap: 10, width: '100%', maxWidth: 720, alignSelf: 'center', paddingVertical: 10 },
  hidden: { display: 'none' },
});
const scrolling = {
  keyboardShouldPersistTaps: 'handled',
  keyboardDismissMode: 'on-drag',
  contentContainerStyle: styles.content,
} as const;
