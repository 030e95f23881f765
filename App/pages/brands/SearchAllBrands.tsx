/*
 * Shows a searchable list of brands that serves two purposes: opening a brand's page, or ticking
 * brands for a filter. The route's parameters decide which, and also what `useBrandList` loads.
 * Ticks are kept in the store and not here: a tap changes the filter there, the selector picks
 * that up, and the new `renderBrand` makes the list draw its rows again.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { CartBtn } from '@/components/cart/CartBtn';
import { updateSelectedCount, toggleFacetOption } from '@/components/filters/panel/useFacetList';
import { PickerFrame, ResetLink } from '@/components/filters/PickerFrame';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import type { RootState } from '@/store/reducers';
import type { BrandListEntry } from '@/utils/brands/brandList';
import type { ItemFilterOption } from '@/utils/listing/filterData';
import { BrandListRow } from './BrandListRow';
import { LetterList } from './LetterList';
import { useBrandList } from './useBrandList';

/**
 * Defined outside the component, like `toggleBrand`, so that memoized rows get the same function
 * each time.
 */
const openBrand = ({ brandCode, name }: BrandListEntry) =>
  NavigationService.navigate('PromotionBrand', { brandCode, name });

/** The filter uses other codes for brands than this list, so they are matched by name. */
function toggleBrand({ name, brandCode }: BrandListEntry) {
  // Read at the time of the tap, so the function needs no props and sees earlier taps.
  const listedBrand = AppStore.getState().itemFilter.itemBrands.find((brand) => brand.name === name);
  // A brand that the filter doesn't have yet gets a minimal entry with a count of 1.
  toggleFacetOption('itemBrands', listedBrand ?? { name, brandCode, itemCount: 1 });
}
function reset() {
  AppStore.dispatch(ItemFilterActions.resetBrands());
  updateSelectedCount('itemBrands');
}
/**
 * One shared array, because a new one from each selector call would look like a change and render
 * the page after every store action.
 */
const NO_OPTIONS: readonly ItemFilterOption[] = [];

/** All brands, grouped by letter. A tap opens a brand's page, or ticks the brand for a filter. */
export default function SearchAllBrands() {
  const { params } = useRoute<RouteProp<RouteParams, 'SelectAllBrands'>>();
  // Opened by its URL, the page has no filter behind it, so a tap opens the brand instead of ticking it.
  const leadsToBrands = params === undefined || params.searchForBrandDetail === 'Y';
  const selectBrands = useSelector(({ itemFilter }: RootState) => (leadsToBrands ? NO_OPTIONS : itemFilter.itemBrands));
  const [keyword, setKeyword] = useState('');
  const { type = '', value = '' } = params ?? {};
  const { brands, state, retry, alphaAccess } = useBrandList({ type, value, keyword });
  const renderBrand = useCallback(
    (brand: BrandListEntry) => {
      if (leadsToBrands) return <BrandListRow brand={brand} onPress={openBrand} />;
      // Gives false, not undefined, for a brand unknown to the filter. With undefined the row
      // would become a link.
      const isTicked = selectBrands.some(({ name, checked }) => name === brand.name && checked === true);
      return <BrandListRow brand={brand} checked={isTicked} onPress={toggleBrand} />;
    },
    [leadsToBrands, selectBrands],
  );

  // Brands at hand come first, so they stay visible whatever the state is. Without any, a failure
  // offers a retry and loading shows a spinner. In any other state, such as a search without
  // matches, the body stays empty.
  const renderBody = () => {
    if (brands.brandList.length > 0)
      return <LetterList key={keyword} list={brands} renderBrand={renderBrand} alphaAccess={alphaAccess} />;
    if (state === 'failed') return <NetErrorButton isPage onPress={retry} />;
    return state === 'loading' && <ActivityIndicator color={palette.brand} style={styles.notice} />;
  };
  return (
    <PickerFrame
      title={I18n.t('allBrands')}
      right={leadsToBrands ? <CartBtn theme="light" /> : <ResetLink onPress={reset} />}
      onSearch={setKeyword}
    >
      {renderBody()}
    </PickerFrame>
  );
}

const styles = StyleSheet.create({ notice: { paddingTop: 80 } });
