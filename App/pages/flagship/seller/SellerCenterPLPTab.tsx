/*
 * Shows a seller's products in one list, with category tags that change its query. Two states keep
 * the request and the display apart: `chosen` goes into the query at once, and `shownCategory`
 * follows when products have arrived, so the marked tag matches the products on screen. The tags
 * come from `useStoreCategories`, and the list isn't drawn before they are known. Each first
 * response then passes through `getFirstTimeAPIData`, which updates the total and the mark.
 */
import { useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { ExpressProductListLoading } from '@/components/express/ExpressProductListLoading';
import { ExpressProductListSortAndFilterBar } from '@/components/express/ExpressProductListSortAndFilterBar';
import { getFilterConfig } from '@/components/express/getFilterConfig';
import { NextProductsPlaceholder, plpSettings } from '@/components/express/PlpPaneProductList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useWishlistSheet } from '@/components/listing/grid/useWishlistSheet';
import { ListLoading } from '@/components/loading/ListLoading';
import { usePlpPdpSplitPane } from '@/components/split/pane';
import { PLP_NUM_COLUMNS } from '@/components/theme/ResponsiveLayout';
import { centeredPage, PAGE_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { FilterSortViewStyle, ProductSourceType } from '@/library/productList/enums';
import { ProductList } from '@/library/productList/ProductList';
import type { FilterSortBarProps } from '@/library/productList/types';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { getFlagshipstoreProductListQuery, StoreMode } from '@/utils/flagship/storeQuery';
import { CategoryTag, FlagshipCategoryTagBar } from '../products/FlagshipCategoryTagBar';
import { FlagshipStoreCcAlert } from '../products/FlagshipStoreCcAlert';
import { useStoreCategories } from '../products/useStoreCategories';
import { SellerCenterProduct } from './SellerCenterProduct';

interface Props {
  currentStoreCode: string;
  categoryCode?: string;
  /** The destination of the cart. */
  destination?: string;
}

/**
 * Used as the category when the caller gives none. It also serves as the code to which the "all"
 * tag returns.
 */
const ALL = '1';
const PAGE_SIZE = 15;
const list = { item_list_id: 'FlagshipPLP_AllProducts', item_list_name: 'FlagshipPLP_AllProducts' };
/**
 * Defined outside the component, because a function created during render would be a new component
 * type each time, and React would remount the bar and lose its state.
 */
const Bar = (props: FilterSortBarProps) => <ExpressProductListSortAndFilterBar props={props} />;

/** The products of a seller, in a single list whose category can be changed. */
export function SellerCenterPLPTab({ currentStoreCode, categoryCode = ALL, destination }: Props) {
  const isCollected = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  // Starts at the page's category and from then on changes only through the tags.
  const [chosen, choose] = useState(categoryCode);
  /** The category whose products have loaded. */
  const [shownCategory, setShownCategory] = useState<string>();
  // The count on the "all" tag, taken from the first response that has results. If that has 120
  // products and the shopper then picks a category with 35, the tag still says 120.
  const [total, setTotal] = useState<number>();
  // The split pane may leave the number of columns undefined, in which case the usual number
  // applies.
  const { numColumns = PLP_NUM_COLUMNS, listWidth } = usePlpPdpSplitPane();
  const { heartProps, sheet } = useWishlistSheet(true, { itemListData: list });
  const store = { storeCode: currentStoreCode, storeMode: StoreMode.FlagshipStore };
  // Asks with `categoryCode` and not with `chosen`, so that the same tags remain in the bar after
  // one of them has been pressed.
  const { answer, hasFailed, refresh } = useStoreCategories({ ...store, categoryCode, destination });
  const categories = answer?.categories;
  // Keeps the same element until something visible in the bar changes. Before the first total is
  // known the value is falsy, and the list gets no header.
  const tags = useMemo(
    () =>
      categories &&
      total && (
        <FlagshipCategoryTagBar
          categoryFilter={categories}
          currentCategoryCode={shownCategory ?? ''}
          onCategoryFilterTagPress={({ code }) => choose(code)}
          ListHeaderComponent={
            <CategoryTag
              category={{ name: I18n.t('flagshipStore.allItems'), count: total }}
              isSelected={shownCategory === categoryCode}
              onPress={() => choose(categoryCode)}
            />
          }
        />
      ),
    [categories, total, shownCategory, categoryCode],
  );
  // The early returns have to stay below all the hooks, since React needs the same hooks to run in
  // each render.
  if (isCollected) return <FlagshipStoreCcAlert />;
  if (!categories) return hasFailed ? <NetErrorButton onPress={refresh} /> : ExpressProductListLoading(true);
  // The width is capped at `PAGE_WIDTH`, but an undefined `listWidth` is passed on as it is. The
  // sheet is a sibling of the list, so it isn't part of the scrolled content.
  return (
    <>
      <ProductList
        {...plpSettings}
        apiPageSize={PAGE_SIZE}
        stickyHeaderIndices={undefined}
        itemDisplayType={{ columns: numColumns }}
        listWidth={listWidth && Math.min(listWidth, PAGE_WIDTH)}
        otherProps={{ contentContainerStyle: centeredPage }}
        source={{
          type: ProductSourceType.rawQuery,
          data: getFlagshipstoreProductListQuery(currentStoreCode, chosen, StoreMode.FlagshipStore),
        }}
        contentHeader={tags || undefined}
        ProductComponent={SellerCenterProduct}
        productCustomConfig={heartProps}
        setFilterSortView={{
          ...getFilterConfig(),
          type: FilterSortViewStyle.inItemContentHeaderBottom,
          FilterSortTopBarComponent: Bar,
          filterSortCustomConfig: { cameFrom: 'sellerCenter' },
          getCallApiLoadingFromReRender: true,
        }}
        ScrollToEndLoadingComponent={<NextProductsPlaceholder />}
        AllDataCompleteComponent={<ListLoading endDesc />}
        getFirstTimeAPIData={({ pagination }) => {
          // A response without results changes neither the total nor the mark, so the bar stays as
          // it was.
          if (!pagination?.totalResults) return;
          // The updater form reads the current state, so a total that is already set wins even if
          // this callback comes from an older render.
          setTotal((first) => first ?? pagination.totalResults);
          setShownCategory(chosen);
        }}
      />
      {sheet}
    </>
  );
}
