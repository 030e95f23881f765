/*
 * Offers a link to all results for the typed words and, below it, matching categories and products
 * from the Redux store. The link follows every letter, while the matches come from deferred values
 * and sit in the memoized `Found`, so an urgent render can skip them. Categories start a narrowed
 * search through `search`; products open their page directly.
 */
import { memo, useDeferredValue } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ProductImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { isPrefixEitherWay } from '@/components/search/isPrefixEitherWay';
import { SearchCard } from '@/components/search/SearchCard';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Association } from '@/services/product/searchRecords';
import type { RootState } from '@/store/reducers';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { TestIds, testID } from '@/utils/testIds';
import type { Search } from '../useSearch';
import { pathInLanguage } from './pathInLanguage';

interface Props {
  words: string;
  search: Search;
}

/**
 * Derived from `Association`, so it follows any change to the record. `NonNullable` is needed
 * because `itemLists` is optional, and an optional array cannot be indexed.
 */
type Item = NonNullable<Association['itemLists']>[number];

function ItemCard({ words, item }: { words: string; item: Item }) {
  const navigation = useAppNavigation();
  const { itemCode, name, brandName, url } = item;
  const openProduct = () => {
    // `words` are the keywords that the matches belong to, passed down by `Found`, and not
    // necessarily what the field holds now.
    const itemListData = FAEventLogger.getGeneralItemListData('searchResultPage', { searchTerm: words });
    // An item without a code still shows, but pressing it opens nothing.
    if (itemCode) navigation.singlePush('ProductDetail', { itemCode, itemListData });
  };
  // `join` turns a missing brand into an empty string, so the name "Milk" alone gives " Milk", and
  // `trim` removes the leading space.
  return (
    <Touchable
      {...testID(TestIds.searchTextSearchByCategoryItemName)}
      role="link"
      accessibilityLabel={[brandName, name].join(' ').trim()}
      onPress={openProduct}
      style={styles.item}
    >
      <ProductImage uri={goodCardSize(pathInLanguage(url))} style={styles.picture} />
      <View style={styles.texts}>
        <Text {...testID(TestIds.searchTextBrandName)} style={textStyles.label}>
          {brandName}
        </Text>
        <Text {...testID(TestIds.searchTextProductName)} numberOfLines={4} style={textStyles.body}>
          {name}
        </Text>
      </View>
    </Touchable>
  );
}

/** The categories and products that match the words. */
const Found = memo(({ words, association, search }: Props & { association: Association }) => {
  // The defaults cover undefined lists only; null would still fail at `length` below.
  const { categorys = [], itemLists = [] } = association;
  // Avoids a card that has a title and nothing under it.
  if (categorys.length + itemLists.length === 0) return null;
  return (
    <SearchCard title={I18n.t('search.topResult', { n: words })}>
      {categorys.map(({ categoryCode, name, itemCount }) => (
        <Touchable
          key={categoryCode}
          {...testID(TestIds.searchButtonSearchByCategory)}
          visibleSize={24}
          onPress={() => search(words, { categoryCode, chosen: name })}
          style={styles.category}
        >
          <Text style={textStyles.body}>{`${words} ${I18n.t('search.in')} `}</Text>
          <Text {...testID(TestIds.searchTextSearchByCategoryItemName)} numberOfLines={1} style={styles.link}>
            {`${name} (${itemCount ?? 0})`}
          </Text>
        </Touchable>
      ))}
      {itemLists.map((item) => (
        <ItemCard key={item.itemCode} words={words} item={item} />
      ))}
    </SearchCard>
  );
});

/**
 * A link to all results for the typed words, and the categories and products that match them. These are deferred,
 * because typing has priority over rendering them.
 */
export function TopResultsPanel({ words, search }: Props) {
  // Both values have to be deferred. If only one were, an urgent render could pair new keywords
  // with the matches of the old ones. During such a render both keep their previous value, so
  // `Found` gets equal props and is skipped, provided `search` is stable too.
  const association = useDeferredValue(useSelector((state: RootState) => state.search.associationInfo));
  const keywords = useDeferredValue(useSelector((state: RootState) => state.search.associatedKeywords));
  // The link searches the current `words`, trimmed only for its label. `Found` gets `keywords`
  // instead, so its title and category searches fit its matches, and typing another letter does
  // not change its props. The prefix check hides matches for unrelated words.
  return (
    <>
      <Touchable {...testID(TestIds.btnSearchIndexTouchableOpacity4)} onPress={() => search(words)} style={styles.all}>
        <Text numberOfLines={1} style={textStyles.link}>
          {I18n.t('search.seeAll', { n: words.trim() })}
        </Text>
      </Touchable>
      {isPrefixEitherWay(words, keywords) && <Found words={keywords} association={association} search={search} />}
    </>
  );
}

/**
 * In a category row `link` takes the width left over by the words, so a long category name is cut
 * to one line there.
 */
const styles = StyleSheet.create({
  all: { alignItems: 'center', justifyContent: 'center', minHeight: 44, paddingHorizontal: 16 },
  category: { flexDirection: 'row', minHeight: 24 },
  link: { ...textStyles.link, flex: 1 },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 10,
    borderTopWidth: 1,
    borderTopColor: palette.line,
  },
  picture: { width: 60, height: 60 },
  texts: { flex: 1 },
});
