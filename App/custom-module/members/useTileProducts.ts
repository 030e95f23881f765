import type { ModuleItem } from '@/services/home/records';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import type { CustomModuleProps } from '../props';
import { useProductsOnFocus } from '../useProductsOnFocus';
import { SquareBannerType } from './MemberTile';

/** The number of products to request; the widest tile shows them all. */
const PAGE = 4;
const noProducts: readonly Product[] = [];

/** The products that the shop's staff have named for a tile, followed by the best ones of its categories. */
export const useTileProducts = (
  { id, productCodes, categoryCodes }: ModuleItem,
  props: Pick<CustomModuleProps, 'isFocus' | 'lang'>,
  ignoreSort?: boolean,
) =>
  useProductsOnFocus(props, (show, onFailure) => {
    if (id === SquareBannerType.BuyItAgain) return;
    AppStore.dispatch(
      SearchActions.multiSearchProductList(
        productCodes,
        categoryCodes,
        PAGE,
        show,
        false,
        ignoreSort,
        undefined,
        undefined,
        true,
        undefined,
        onFailure,
      ),
    );
  }).products ?? noProducts;
