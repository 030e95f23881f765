/*
 * Names the words that found no match, puts the first proposed term in a sentence, and renders
 * further terms as buttons. Everything is derived from `response` on each render, with no state of
 * its own. Pressing a button hands its term to `search`, along with the words it stands in for.
 */
import { StyleSheet, Text, View } from 'react-native';
import { HyperText } from '@/components/kit/HyperText';
import { Touchable } from '@/components/kit/Touchable';
import { HighlightedText } from '@/components/search/HighlightedText';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n, quoted } from '@/i18n';
import type { SearchOptions } from '@/navigation/params';
import type { ProductSearchResult } from '@/services/product/records';
import { TestIds, testID } from '@/utils/testIds';
import type { Search } from '../useSearch';

interface Props {
  words: string;
  response: ProductSearchResult;
  search: Search;
}

/** Says which words were searched instead, and offers alternatives. */
export function SpellCheck({ words, response, search }: Props) {
  const { spellCheckList = [], suggestions = [], freeTextSearch } = response;
  // The two lists are not merged: `spellCheckList` counts only when `suggestions` is empty.
  // `isCorrected` looks at `spellCheckList` alone, so suggestions by themselves are no correction.
  const terms = suggestions.length > 0 ? suggestions : spellCheckList;
  const isFirst = FeatureFlags.enableSearchSpeckCheckingFirst();
  const isCorrected = spellCheckList.length > 0;
  // The first term is already in the sentence, so buttons start at the second and stop after
  // three: A, B, C, D, E gives B, C, D.
  const otherTerms = terms.slice(1, 4).map((term) => ({ term, more: {} as SearchOptions }));
  // A lone term leaves no buttons, so the free text becomes the only one. `useResults` sends
  // `keepsSpelling` as `ignoreSpellCheck`.
  if (isFirst && isCorrected && terms.length === 1 && freeTextSearch)
    otherTerms.push({ term: freeTextSearch, more: { keepsSpelling: true } });
  // Has to follow the push above, because a lone correction gets the longer text only through the
  // button added there.
  const label =
    isFirst && isCorrected && otherTerms.length > 0
      ? [I18n.t('search.spellingCheckText1'), I18n.t('search.spellingCheckText2')].join(' ')
      : I18n.t('search.spellCheckResultsLabel');
  return (
    <View style={styles.box}>
      <HighlightedText
        {...testID(TestIds.viewNoResult)}
        text="search.notMatchResult"
        words={words.trim()}
        style={styles.text}
      />
      {terms.length > 0 && (
        <Text style={styles.text}>
          <HyperText text={label} hyperTextItems={[{ replaceWith: '{R1}', text: quoted(terms[0] ?? '') }]} />
        </Text>
      )}
      {otherTerms.length > 0 && (
        <View style={styles.tags}>
          {otherTerms.map(({ term, more }) => (
            <Touchable
              key={term}
              {...testID(TestIds.searchButtonSpellChecklistTag)}
              visibleSize={HEIGHT}
              onPress={() => search(term, { ...more, insteadOf: words })}
              style={styles.tag}
            >
              <Text {...testID(TestIds.searchTextSpellChecklistTag)} numberOfLines={1} style={textStyles.link}>
                {term}
              </Text>
            </Touchable>
          ))}
        </View>
      )}
    </View>
  );
}

const HEIGHT = 32;
/**
 * A radius of half the height, 16 of 32, gives the tags round ends.
 */
const styles = StyleSheet.create({
  box: { gap: 8, paddingTop: 16, paddingHorizontal: 16 },
  text: { ...textStyles.body, textAlign: 'center' },
  tags: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  tag: {
    height: HEIGHT,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: HEIGHT / 2,
    backgroundColor: palette.card,
  },
});
