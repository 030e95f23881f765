import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { toAbsoluteUrl } from '@/components/kit/image/url';
import type { HotBrand } from '@/services/category/records';
import AppStore from '@/store/AppStore';
import CategoryActions from '@/store/category/slice';

/** Debounce (ms): of several quick taps, only the last one counts. */
const DOUBLE_TAP_TIME = 500;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Opens the products of a category, unless the shopper has left the menu meanwhile. */
export const createListingOpener =
  (navigation: NavigationProp<ParamListBase>, isExpress: boolean) =>
  (
    categoryCode = '',
    /** The depth of the category in the menu, from 0. */
    level: 1 | 2,
    hotBrands?: readonly HotBrand[],
    configJson?: string,
    iconUrl?: string,
  ) => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      if (!navigation.isFocused()) return;
      AppStore.dispatch(CategoryActions.getCurrentViewedCategory(categoryCode));
      navigation.navigate(isExpress ? 'ExpressProductListScreen' : 'ProductListing', {
        categoryCode,
        level,
        hotBrands,
        configJson,
        iconUrl: iconUrl ? toAbsoluteUrl(iconUrl) : undefined,
        isBypassGetCategories: true,
      });
    }, DOUBLE_TAP_TIME);
  };
export type ListingOpener = ReturnType<typeof createListingOpener>;
