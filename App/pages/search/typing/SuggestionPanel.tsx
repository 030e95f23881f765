import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { SUGGESTED_BRAND, SUGGESTED_CATEGORY, SUGGESTED_KEYWORDS } from '@/analytics/events/FAEventNames';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { FacetValue } from '@/services/product/records';
import type { BrandRecord } from '@/services/product/searchRecords';
import AppStore from '@/store/AppStore';
import { TestIds, testID } from '@/utils/testIds';
import { BrandTiles } from '../BrandTiles';
import { Card } from '../Card';
import type { Search } from '../useSearch';
import { highlight, highlightHashtag } from './highlight';
import type { Offers } from './offers';
import { ProductStrip } from './ProductStrip';

interface Props {
  offers: Offers;
  brands: readonly BrandRecord[];
  search: Search;
}

const report = (words: string, source: string) => {
  const { hotKeywordComponents } = AppStore.getState().search;
  FAEventLogger.sendSearchEventLog(words, source, FAEventLogger.isVantroKeyword(hotKeywordComponents, words));
};

function Term({ term, parts, search }: { term: string; parts: readonly string[]; search: Search }) {
  const [before, marked, after] = parts;
  return (
    <Touchable
      {...testID(TestIds.searchButtonAutoSuggestKeywords)}
      onPress={() => {
        report(term, SUGGESTED_KEYWORDS);
        search(term);
      }}
      style={styles.line}
    >
      <Text numberOfLines={1} style={styles.term}>
        {before}
        <Text {...testID(TestIds.searchTextAutoSuggestKeywordsHighlightText)} style={styles.marked}>
          {marked}
        </Text>
        {after}
      </Text>
    </Touchable>
  );
}

/** The words within a category or a store. */
function Places({ typed, places, search }: { typed: string; places: readonly FacetValue[]; search: Search }) {
  if (places.length === 0) return null;
  return (
    <View {...testID(TestIds.searchViewAutoSuggestInCategory)}>
      {places.map(({ code, name, count = 0, query }) => (
        <Touchable
          key={code}
          {...testID(TestIds.searchButtonAutoSuggestInCategory)}
          onPress={() => {
            report(typed, SUGGESTED_CATEGORY);
            search(typed, { query: query?.query?.value, chosen: name });
          }}
          style={styles.line}
        >
          <Text numberOfLines={1} style={[styles.marked, styles.typed]}>
            {typed}
          </Text>
          <Text numberOfLines={1} style={styles.place}>{`${I18n.t('search.in')} ${name}`}</Text>
          <Text style={styles.count}>{`(${count})`}</Text>
        </Touchable>
      ))}
    </View>
  );
}

/** What the shop offers for the letters so far. It stands still until other offers come. */
export const SuggestionPanel = memo(({ offers, brands, search }: Props) => {
  const { typed, terms, hashtag, categories, stores, products } = offers;
  return (
    <>
      {(terms.length > 0 || hashtag || categories.length > 0) && (
        <Card {...testID(TestIds.searchViewAutoSuggestKeywords)} style={styles.list}>
          <View style={styles.lines}>
            {terms.map((term) => (
              <Term key={term} term={term} parts={highlight(term, typed)} search={search} />
            ))}
            {!!hashtag && <Term term={hashtag} parts={highlightHashtag(hashtag, typed)} search={search} />}
            <Places typed={typed} places={categories} search={search} />
          </View>
        </Card>
      )}
      {products.length > 0 && <ProductStrip products={products} />}
      {brands.length > 0 && (
        <Card title={I18n.t('search.relatedBrands')}>
          <BrandTiles
            brands={brands}
            source={SUGGESTED_BRAND}
            tileID={TestIds.searchButtonRelatedBrand}
            nameID={TestIds.searchTextRelatedBrand}
          />
        </Card>
      )}
      {stores.length > 0 && (
        <Card style={styles.list}>
          <View style={styles.lines}>
            <Places typed={typed} places={stores} search={search} />
          </View>
        </Card>
      )}
    </>
  );
});

const styles = StyleSheet.create({
  // The last line has none below it.
  list: { gap: 0, paddingTop: 0, paddingBottom: 0, overflow: 'hidden' },
  lines: { marginBottom: -1 },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 44,
    borderBottomWidth: 1,
    borderBottomColor: palette.line,
  },
  term: { ...textStyles.body, flex: 1 },
  marked: { ...textStyles.label, color: palette.brand },
  typed: { maxWidth: 200 },
  place: { ...textStyles.body, flex: 1 },
  count: textStyles.caption,
});
