/*
 * Renders the cards shown on the search page before any typing: scan tooltip, search history,
 * viewed products, guesses, favourite brands, top searches and hot words. The data comes from the
 * Redux store and from hooks, and a card whose list is empty is left out. Taps on history, top
 * searches and hot words end in searchFor, which logs the word with its source before calling the
 * search prop. Top searches and hot words pass through searchOffered first, which also reports to
 * NexoClient. GuessYouWantedToSearch gets the search prop directly, so nothing is logged here for
 * it.
 */
import { memo } from 'react';
import { Text } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import {
  MOSTFAVOURITE_BRAND,
  RECENTLY_SEARCHED,
  SUGGESTED_KEYWORDS,
  TOP10_SEARCH,
} from '@/analytics/events/FAEventNames';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { ArrowForWard } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useRecentlyViewed } from '@/components/product/useRecentlyViewed';
import { KeywordTags } from '@/components/search/KeywordTags';
import { SearchCard } from '@/components/search/SearchCard';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { SearchOptions } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import type { Favourites } from '@/store/promotions/favouriteBrands';
import type { RootState } from '@/store/reducers';
import SearchActions from '@/store/search/slice';
import { TestIds, testID } from '@/utils/testIds';
import { BrandTiles } from '../BrandTiles';
import type { Search } from '../useSearch';
import { BrowsedProductList } from './BrowsedProductList';
import { GuessYouWantedToSearch } from './GuessYouWantedToSearch';
import { PopularSearches } from './PopularSearches';
import { ScanTooltip } from './ScanTooltip';
import { useFavouriteBrands } from './useFavouriteBrands';
import type { useScanTooltip } from './useScanTooltip';

/**
 * Counts positions in the shop's list, not words shown. With 12 positions of which the 3rd and 7th
 * are empty, the first 10 are taken and 8 words remain.
 */
const MAX_HOT_WORDS = 10;

function FavouriteBrands({ codes, brands, customer, nexoReferrerData }: Favourites) {
  const navigation = useAppNavigation();
  // useFavouriteBrands sets customer to '-1' for shoppers who are not logged in, which selects the
  // default title. An empty or missing customer leaves the heading blank, although the link still
  // works.
  const title = I18n.t(customer === '-1' ? 'home$.yourFavoriteBrandDefaultTitle' : 'home$.yourFavoriteBrandTitle');
  return (
    <SearchCard>
      <Touchable
        {...testID(TestIds.searchButtonFavoriteBrand)}
        role="link"
        visibleSize={22}
        onPress={() =>
          navigation.singlePush('FavoriteBrand', { codes, brands, isDefaultList: customer, nexoReferrerData })
        }
        style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' }}
      >
        <Text
          {...testID(TestIds.searchTextFavoriteBrandTitle)}
          numberOfLines={1}
          style={[textStyles.subheading, { flexShrink: 1 }]}
        >
          {customer && title}
        </Text>
        <ArrowForWard thin type="min" color={palette.text} style={{ width: 10, height: 22 }} />
      </Touchable>
      <BrandTiles
        brands={brands}
        source={MOSTFAVOURITE_BRAND}
        tileID={TestIds.searchButtonPromotionBrand}
        nameID={TestIds.searchTextPromotionBrandItemName}
      />
    </SearchCard>
  );
}

/**
 * In a store the top searches are left out, and the history is shown only while isFresh holds.
 * Outside a store the history does not depend on isFresh.
 */
interface Props {
  search: Search;
  isInStore: boolean;
  /** Nothing has been searched on this screen yet. */
  isFresh: boolean;
  /**
   * The state lives in the parent. useScanTooltip memoizes this object, so it keeps its identity
   * until the tooltip opens or closes and does not defeat memo.
   */
  tooltip: ReturnType<typeof useScanTooltip>;
}

/** Suggestions that are shown before the shopper types. */
export const LandingPanel = memo(({ search, isInStore, isFresh, tooltip }: Props) => {
  const navigation = useAppNavigation();
  const searchHistory = useSelector((state: RootState) => state.search.searchHistory);
  const topTen = useSelector((state: RootState) => state.search.topTenKeywords);
  const hotKeywords = useSelector((state: RootState) => state.search.hotKeywords);
  // The two fallbacks cover a hook result that is missing and one without products, so the length
  // test below can rely on an array.
  const { products: viewedProducts = [] } = useRecentlyViewed('SEARCH') ?? {};
  // Stays undefined until the brands have loaded, and also if loading fails. Besides filling its
  // own card, it supplies the recommendation id that searchOffered sends.
  const favourites = useFavouriteBrands();

  const searchFor = (word: string, source: string, options?: SearchOptions) => {
    // Read from the store at the moment of the tap, not through a selector, so the value is
    // current and its changes cause no render.
    const { hotKeywordComponents } = AppStore.getState().search;
    FAEventLogger.sendSearchEventLog(word, source, FAEventLogger.isVantroKeyword(hotKeywordComponents, word));
    search(word, options);
  };
  // Takes the whole list that the word came from, because the impression covers the list while the
  // click covers only the tapped word.
  const searchOffered = (word: string, offered: readonly (string | undefined)[], source: string) => {
    const { recommendation_id } = favourites?.nexoReferrerData ?? {};
    // Drops undefined and empty entries, so ['tea', undefined, ''] yields a single record for
    // 'tea'.
    const records = offered.flatMap((text) => (text ? { original: text, display: text } : []));
    NexoClient.postNexoKeywordImpression(records, recommendation_id);
    NexoClient.postNexoKeywordClick({ original: word, display: word }, { recommendation_id });
    searchFor(word, source);
  };

  // Positions that the shop has left empty are not filled with later keywords.
  const hotWords = hotKeywords.slice(0, MAX_HOT_WORDS).flatMap((word) => word || []);
  return (
    <>
      {tooltip.isOpen && <ScanTooltip onDismiss={tooltip.dismiss} />}
      {searchHistory.length > 0 && (!isInStore || isFresh) && (
        <SearchCard
          {...testID(TestIds.viewHistory)}
          title={I18n.t(isInStore ? 'search.recentlySearched' : 'search.history')}
          titleID={TestIds.txtHistoryTitle}
          accessory={
            <Touchable
              {...testID(TestIds.btnClear)}
              visibleSize={20}
              onPress={() => void AppStore.dispatch(SearchActions.clearSearchHistory())}
            >
              <Text style={textStyles.link}>{I18n.t('search.clear')}</Text>
            </Touchable>
          }
        >
          <KeywordTags
            words={searchHistory}
            tagID={TestIds.btnHistoryTag}
            textID={TestIds.txtHistoryTag}
            onPress={(word) => {
              // Closes the tooltip without saving anything, unlike dismiss, so it can appear again
              // on a later visit.
              tooltip.hide();
              // When the results page receives isRepeated, it does not offer the scan tooltip even
              // if nothing is found.
              searchFor(word, RECENTLY_SEARCHED, { isRepeated: true });
            }}
          />
        </SearchCard>
      )}
      {viewedProducts.length > 0 && (
        <BrowsedProductList
          productList={viewedProducts}
          viewAllBtnOnPress={() => navigation.singlePush('RecentlyViewed', {})}
        />
      )}
      <GuessYouWantedToSearch onPressKeywordItem={search} />
      {favourites && favourites.brands.length > 0 && <FavouriteBrands {...favourites} />}
      {topTen.length > 0 && !isInStore && (
        <PopularSearches
          keywords={topTen}
          onPress={(word) =>
            searchOffered(
              word,
              topTen.map(({ modifykeyword }) => modifykeyword),
              TOP10_SEARCH,
            )
          }
        />
      )}
      {hotWords.length > 0 && (
        <SearchCard {...testID(TestIds.viewHotKeyword)} title={I18n.t('search.suggestedSearch')}>
          <KeywordTags
            words={hotWords}
            tagID={TestIds.btnSearchTag}
            textID={TestIds.txtHotKeyword}
            onPress={(word) => searchOffered(word, hotKeywords, SUGGESTED_KEYWORDS)}
          />
        </SearchCard>
      )}
    </>
  );
});
