import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { absolute } from '@/components/kit/image/address';
import type { CategoryNode } from '@/services/category/records';
import AppStore from '@/store/AppStore';
import CategoryActions from '@/store/category/slice';

/** Of several taps in this time (ms) the last one counts. */
const PAUSE = 500;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Opens the products of a category, unless the shopper has gone elsewhere meanwhile. */
export function openListing(
  navigation: NavigationProp<ParamListBase>,
  { categoryCode = '', hotBrands, configJson, iconUrl }: CategoryNode,
  /** How deep the category stands in the menu, from 0. */
  level: 1 | 2,
  mode?: string,
) {
  clearTimeout(timer);
  timer = setTimeout(() => {
    if (!navigation.isFocused()) return;
    AppStore.dispatch(CategoryActions.getCurrentViewedCategory(categoryCode));
    navigation.navigate(mode === 'express' ? 'ExpressProductListScreen' : 'ProductListing', {
      categoryCode,
      level,
      hotBrands,
      configJson,
      iconUrl: level === 2 && iconUrl ? absolute(iconUrl) : undefined,
      isBypassGetCategories: true,
    });
  }, PAUSE);
}
