import { useEffect, useState } from 'react';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { KeywordTags } from '@/components/search/KeywordTags';
import { SearchCard } from '@/components/search/SearchCard';
import { I18n, inLanguage } from '@/i18n';
import AppStore from '@/store/AppStore';
import { TestIds } from '@/utils/testIds';
import type { Search } from '../useSearch';

const MAX_WORDS = 5;

/** A random selection, so that all words are shown at some time. */
const pickWords = (words: readonly string[]) =>
  words
    .map((word) => ({ word, order: Math.random() }))
    .toSorted((a, b) => a.order - b.order)
    .slice(0, MAX_WORDS)
    .map(({ word }) => word);

/** Suggested searches for this shopper, from the recommendation service. */
export function GuessYouWantedToSearch({ onPressKeywordItem }: { onPressKeywordItem?: Search }) {
  const [{ words, recommendation_id }, setGuesses] = useState({
    words: [] as readonly string[],
    recommendation_id: '',
  });
  useEffect(() => {
    if (AppStore.getState().base.buConfig?.SEARCH?.GUESS_YOU_WANT_ENABLE !== true) return;
    NexoClient.requestGuessYouWantedToSearch().then(
      (answer = {}) => {
        const { reference_keyword_en: en = [], reference_keyword_zh_hk: zt = [] } = answer;
        setGuesses({ words: pickWords(inLanguage({ en, zt })), recommendation_id: answer.recommendation_id ?? '' });
      },
      () => undefined,
    );
  }, []);
  if (words.length === 0) return null;

  const search = (word: string) => {
    const records = words.map((text) => ({ original: text, display: text }));
    NexoClient.postNexoKeywordImpression(records, recommendation_id);
    NexoClient.postNexoKeywordClick({ original: word, display: word }, { recommendation_id });
    onPressKeywordItem?.(word);
  };
  return (
    <SearchCard title={I18n.t('search.guessYouWantedToSearch')}>
      <KeywordTags
        words={words}
        tagID={TestIds.btnSearchComponentsGuessyouwantedtosearchTouchableOpacity1}
        onPress={search}
      />
    </SearchCard>
  );
}
