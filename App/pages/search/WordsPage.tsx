import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { DIRECT_SEARCH } from '@/analytics/events/FAEventNames';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette } from '@/components/theme';
import { SearchField } from './SearchField';
import { useSearch, useSearchParams } from './useSearch';

/** Where the words are typed. */
export function WordsPage() {
  const { placeHolder, words: given = '', isEdited = false } = useSearchParams();
  const navigation = useAppNavigation();
  const search = useSearch();
  const [words, setWords] = useState(given);
  const [told, setTold] = useState(given);
  if (told !== given) {
    setTold(given);
    setWords(given);
  }
  const field = useRef<TextInput>(null);
  useEffect(() => {
    if (!isEdited) return;
    field.current?.focus();
    navigation.setParams({ isEdited: undefined });
  }, [isEdited, navigation]);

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
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
