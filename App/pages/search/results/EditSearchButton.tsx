/*
 * Shows the words of the current results in a search bar and leads back to editing them. Tapping
 * the words keeps them, while the clear icon starts with an empty field. Both go through
 * editSearch.
 */
import { StyleSheet, Text } from 'react-native';
import { CartBtn } from '@/components/cart/CartBtn';
import { SearchBar } from '@/components/header/SearchBar';
import { ClearIcon } from '@/components/kit/ClearIcon';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import { useSearchParams, useUpdateSearchField } from '../useSearch';

/** The searched words, with the cart beside them. A tap returns to the search field to edit them. */
export function EditSearchButton({ words }: { words: string }) {
  const navigation = useAppNavigation();
  const tellWords = useUpdateSearchField();
  // Takes keyword and search out of the parameters, so the old query is not handed to the new
  // search screen.
  const { keyword, search, ...params } = useSearchParams();
  const editSearch = (next: string) => {
    const edited = { words: next, isEdited: true };
    // If tellWords reports success, a search field has received the words and going back is
    // enough. Otherwise this screen is replaced, and the edited values override parameters of the
    // same name.
    if (tellWords(edited)) navigation.goBack();
    else navigation.replace('Search', { ...params, ...edited });
  };
  return (
    <SearchBar words={words} right={<CartBtn fromPLP style={styles.cart} />}>
      <Touchable
        {...testID(TestIds.btnSearchWords)}
        accessibilityLabel={`${I18n.t('accessibility_search_field')}: ${words}`}
        visibleSize={36}
        onPress={() => editSearch(words)}
        style={styles.words}
      >
        <Text numberOfLines={1} style={textStyles.bodyLarge}>
          {words}
        </Text>
      </Touchable>
      <ClearIcon value={words} clearText={() => editSearch('')} />
    </SearchBar>
  );
}

const styles = StyleSheet.create({
  words: { flex: 1, height: 36, justifyContent: 'center' },
  // Leaves room for the badge.
  cart: { marginHorizontal: 6 },
});
