import type { ModuleItem } from '@/services/home/records';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import type { CustomModuleProps } from '../props';
import { useFocusedProducts } from '../useFocusedProducts';
import { SquareBannerType } from './MemberTile';

/** As many as are asked for; the widest tile shows them all. */
const PAGE = 4;

/** The products that the shop's staff have named for a tile, and then the best of the categories that they have. */
export const useTileProducts = (
  { id, productCodes, categoryCodes }: ModuleItem,
  props: Pick<CustomModuleProps, 'isFocus' | 'lang'>,
  ignoreSort?: boolean,
) =>
  useFocusedProducts(props, (show) => {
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
      ),
    );
  });
