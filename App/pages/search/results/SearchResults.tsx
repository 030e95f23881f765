/*
 * Turns a search into a page: useSearchResults delivers the response and the current choice, and
 * renderBody picks an error notice, a skeleton, the empty page or the product grid. Categories are
 * taken from the facets of the response. Choosing one calls choose, and the new results flow back
 * through the same hook. The category list lies over the body only, so the search bar above it
 * remains uncovered.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ItemFilterPanel } from '@/components/filters/panel/ItemFilterPanel';
import { ArrowDown } from '@/components/icons';
import EmptyList from '@/components/kit/EmptyList';
import { Notice } from '@/components/kit/Notice';
import { MIN_TOUCH_TARGET, Touchable } from '@/components/kit/Touchable';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { SorterFilterGoodsList } from '@/components/listing/SorterFilterGoodsList';
import { CoverableLayer } from '@/components/popup/Overlays';
import { PlpPdpSplitView } from '@/components/split/PlpPdpSplitView';
import { usePlpPdpSplit } from '@/components/split/usePlpPdpSplit';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { SearchOptions } from '@/navigation/params';
import type { ProductSearchResult } from '@/services/product/records';
import { getFacetByfacetCode } from '@/utils/listing/categoryFacet';
import { TypeOfItemFilter } from '@/utils/listing/ItemFilterModels';
import { useSearch, useSearchParams } from '../useSearch';
import { useSearchResults } from '../useSearchResults';
import { CategoryModal } from './CategoryModal';
import { EditSearchButton } from './EditSearchButton';
import { NothingFound } from './NothingFound';
import { SpellCheck } from './SpellCheck';

/** The name of the store, because a URL contains only its code. */
const storeIn = ({ breadcrumbs = [] }: ProductSearchResult) =>
  breadcrumbs.find(({ facetCode }) => facetCode === 'flagshipStore')?.facetValueName;

export function SearchResults({ words, options = {} }: { words: string; options?: SearchOptions }) {
  const { cameFrom, name, code } = useSearchParams();
  const isInStore = cameFrom === 'flagShipStore';
  const split = usePlpPdpSplit();
  // The options are spread first, so words, isInStore and storeCode win over fields of the same
  // name.
  const results = useSearchResults({ ...options, words, isInStore, storeCode: code });
  const { response, choice, choose, brands } = results;
  const search = useSearch();
  const [hasCategories, setHasCategories] = useState(false);
  // Keeps the same object until the words change, so the grid does not get a new prop on each
  // render.
  const itemListData = useMemo(
    () => FAEventLogger.getGeneralItemListData('searchResultPage', { searchTerm: words }),
    [words],
  );
  const categoryFacet = getFacetByfacetCode(response?.facets);
  // A missing response, facet list or category facet all give an empty array, which hides the
  // category button.
  const categories = response?.facets?.find((facet) => facet === categoryFacet)?.values ?? [];
  // If Shoes and Hats are selected and Bags is not, this is 'Shoes, Hats'. With nothing selected
  // it is empty, and the button falls back to the general category label.
  const chosen = categories.flatMap(({ selected, name: category }) => (selected && category) || []).join(', ');

  // Passed to the grid as its header, so the category button and the spelling hint appear only
  // once the body has reached the grid.
  const renderHeader = () => (
    <>
      {response?.isNotExactMatchResult && <SpellCheck words={words} response={response} search={search} />}
      {categories.length > 0 && (
        <Touchable
          accessibilityLabel={[I18n.t('search.category'), chosen].filter(Boolean).join(': ')}
          aria-expanded={hasCategories}
          onPress={() => setHasCategories(true)}
          style={styles.categories}
        >
          <Text numberOfLines={1} style={styles.link}>
            {chosen || I18n.t('search.category')}
          </Text>
          <ArrowDown thin type="min" color={palette.brand} />
        </Touchable>
      )}
    </>
  );
  // Used both before the first response and inside the grid while it has no product list yet. The
  // column count follows the split view.
  const skeleton = <ProductGridSkeleton paddingTop={10} columnCount={split.numColumns} />;
  const renderBody = () => {
    // Must come before the check for a response, or a failure without one would look like loading
    // that does not end. The button tries again through loadMore.
    if (results.hasFailed)
      return (
        <Notice
          image={Images.searchNoResult}
          title={I18n.t('search.failed')}
          onPress={results.loadMore}
          label={I18n.t('tryAgain')}
        />
      );
    if (!response) return skeleton;
    // Tests wholeOf() and not results.products. If only the latter is empty, the grid is still
    // shown with its own empty message, and the header with the categories stays within reach.
    if (!results.wholeOf()?.products?.length)
      return <NothingFound words={words} isInStore={isInStore} brands={brands} hasHint={!options.isRepeated} />;
    // The name from the route wins over the one found in the breadcrumbs. Both keywords are set
    // only for a replaced search: with insteadOf 'shose' and words 'shoes', the original is
    // 'shose' and the alternative 'shoes'.
    return (
      <SorterFilterGoodsList
        {...results.grid}
        filterType={TypeOfItemFilter.Search}
        filterValue={words}
        cameFrom={cameFrom ?? 'search'}
        name={name ?? storeIn(response)}
        selectedSuggestFlgshipStore={options.chosen}
        // Needed for the bar to show the sort order.
        keywordRedirectUrl=""
        initialQuery={results.wholeQuery}
        brandDirectDetails={brands}
        originalKeyword={options.insteadOf}
        alternativeKeyword={options.insteadOf && words}
        itemListData={itemListData}
        ListHeaderComponent={renderHeader}
        ListEmptyComponent={
          results.products ? <EmptyList showImage emptyWord={I18n.t('emptyList.noItem')} /> : skeleton
        }
      />
    );
  };

  return (
    <PlpPdpSplitView
      split={split}
      left={
        <View style={styles.page}>
          <EditSearchButton words={words} />
          <View style={styles.fill}>
            <CoverableLayer isCovered={hasCategories} style={styles.fill}>
              {renderBody()}
            </CoverableLayer>
            {hasCategories && (
              <CoverableLayer takesFocus style={styles.over}>
                <CategoryModal
                  data={categories}
                  hide={() => setHasCategories(false)}
                  onPress={(category) => {
                    // CategoryModal leaves closing to its parent, so a choice has to uncover the
                    // body here.
                    setHasCategories(false);
                    // Spreading the current choice keeps its other fields and replaces just the
                    // query, which becomes undefined if the category has none.
                    choose({ ...choice, query: category.query?.query?.value });
                  }}
                />
              </CoverableLayer>
            )}
          </View>
          <ItemFilterPanel noCategoryFilter />
        </View>
      }
    />
  );
}

/**
 * The link may shrink and the button is at most as wide as the page, so a long list of chosen
 * names is cut off before it pushes the arrow out.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  fill: { flex: 1 },
  over: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
  categories: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 6,
    maxWidth: '100%',
    height: MIN_TOUCH_TARGET,
    paddingHorizontal: 12,
  },
  link: { ...textStyles.link, flexShrink: 1 },
});
