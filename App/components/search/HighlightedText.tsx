import { Text, type TextProps } from 'react-native';
import { palette } from '@/components/theme';
import { I18n, quoted } from '@/i18n';

export type SentenceKey =
  | 'search.notMatchResult'
  | 'search.noResult'
  | 'search.noResultFlagShip'
  | 'search.cannotFindExactMatch';

const PLACEHOLDER = '\u0000';

/** A sentence in which the search words are highlighted. */
export function HighlightedText({ text, words, ...props }: TextProps & { text: SentenceKey; words: string }) {
  const [before, after] = I18n.t(text, { n: PLACEHOLDER }).split(`**${PLACEHOLDER}**`);
  return (
    <Text {...props}>
      {before}
      <Text style={{ color: palette.brand }}>{quoted(words)}</Text>
      {after}
    </Text>
  );
}
