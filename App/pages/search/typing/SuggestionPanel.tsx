/*
 * Lays out one set of search suggestions as cards: terms with a hashtag and categories first, then
 * products, brands and stores. A part without entries is left out, so no empty card appears.
 * Pressing a term, the hashtag or a place first reports the search with its source and then calls
 * `search`, while products and brands are handled by their own components.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { SUGGESTED_BRAND, SUGGESTED_CATEGORY, SUGGESTED_KEYWORDS } from '@/analytics/events/FAEventNames';
import { highlight, highlightHashtag } from '@/components/search/highlight';
import { SearchCard } from '@/components/search/SearchCard';
import { SuggestionLinesCard, ScopedSearchLine, SuggestedTermLine } from '@/components/search/SuggestionLines';
import type { SearchSuggestions } from '@/components/search/suggestions';
import { I18n } from '@/i18n';
import type { FacetValue } from '@/services/product/records';
import type { BrandRecord } from '@/services/product/searchRecords';
import AppStore from '@/store/AppStore';
import { TestIds, testID } from '@/utils/testIds';
import { BrandTiles } from '../BrandTiles';
import type { Search } from '../useSearch';
import { SuggestedProducts } from './SuggestedProducts';

/**
 * `memo` compares these props by identity, so the caller has to pass a stable `search` and stable
 * `brands`. A callback created in every render would undo the memoization.
 */
interface Props {
  suggestions: SearchSuggestions;
  brands: readonly BrandRecord[];
  search: Search;
}

/**
 * The hashtag line shares these IDs with the term lines, so a test that looks them up can find
 * several matches.
 */
const termIDs = {
  lineID: TestIds.searchButtonAutoSuggestKeywords,
  markID: TestIds.searchTextAutoSuggestKeywordsHighlightText,
};

/**
 * Reads the hot keywords from the store at the time of the press. A selector would render the
 * panel again whenever they change.
 */
const reportSearch = (words: string, source: string) => {
  const { hotKeywordComponents } = AppStore.getState().search;
  FAEventLogger.sendSearchEventLog(words, source, FAEventLogger.isVantroKeyword(hotKeywordComponents, words));
};

/** Links that search for the words within a category or a store. */
function Places({ typed, places, search }: { typed: string; places: readonly FacetValue[]; search: Search }) {
  // Without this, a card that has terms but no categories would contain an empty view.
  if (places.length === 0) return null;
  return (
    <View {...testID(TestIds.searchViewAutoSuggestInCategory)}>
      {places.map((place) => (
        <ScopedSearchLine
          key={place.code}
          lineID={TestIds.searchButtonAutoSuggestInCategory}
          typed={typed}
          place={place}
          onPress={() => {
            reportSearch(typed, SUGGESTED_CATEGORY);
            // The words stay the typed ones, and the place's own query narrows the search.
            // `useResults` prefers that query to one built from the words; if the place has none,
            // it is undefined and the words are searched everywhere.
            search(typed, { query: place.query?.query?.value, chosen: place.name });
          }}
        />
      ))}
    </View>
  );
}

/** The shop's suggestions for the typed letters. Memoized, so that it re-renders only for new suggestions. */
export const SuggestionPanel = memo(({ suggestions, brands, search }: Props) => {
  // `typed` is the text that these suggestions answer, which can lag behind the search field.
  // Highlighting and place searches use it so that they agree with the lines on screen.
  const { typed, terms, hashtag, categories, stores, products } = suggestions;
  const searchTerm = (term: string) => {
    reportSearch(term, SUGGESTED_KEYWORDS);
    search(term);
  };
  // `hashtag` is turned into a boolean before its line, because an empty string would otherwise be
  // rendered outside a `Text`.
  return (
    <>
      {(terms.length > 0 || hashtag || categories.length > 0) && (
        <SuggestionLinesCard {...testID(TestIds.searchViewAutoSuggestKeywords)}>
          {terms.map((term) => (
            <SuggestedTermLine
              key={term}
              {...termIDs}
              parts={highlight(term, typed)}
              onPress={() => searchTerm(term)}
            />
          ))}
          {!!hashtag && (
            <SuggestedTermLine
              {...termIDs}
              parts={highlightHashtag(hashtag, typed)}
              onPress={() => searchTerm(hashtag)}
            />
          )}
          <Places typed={typed} places={categories} search={search} />
        </SuggestionLinesCard>
      )}
      {products.length > 0 && <SuggestedProducts products={products} />}
      {brands.length > 0 && (
        <SearchCard title={I18n.t('search.relatedBrands')}>
          <BrandTiles
            brands={brands}
            source={SUGGESTED_BRAND}
            tileID={TestIds.searchButtonRelatedBrand}
            nameID={TestIds.searchTextRelatedBrand}
          />
        </SearchCard>
      )}
      {stores.length > 0 && (
        <SuggestionLinesCard>
          <Places typed={typed} places={stores} search={search} />
        </SuggestionLinesCard>
      )}
    </>
  );
});
