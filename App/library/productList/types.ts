/*
 * Describes the props of the product list, the requests behind it and the parts a caller can
 * replace, all as types that vanish at run time. The props build up in layers: layout first, then
 * loading and callbacks, then the components that draw cards, sections and popups. A
 * `ProductSource` says what to show, and its `type` decides the shape of `data`. The filter bar
 * and popups receive the current response as `apiData` and ask for others through a `CallAPI`.
 * They share the slider ranges and filter settings, so these can be handed on from the list to the
 * bar and the popup.
 */
import type { FlashListProps } from '@shopify/flash-list';
import type { ComponentType, ReactElement, ReactNode } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, StyleProp, ViewStyle } from 'react-native';
import type { Facet, FacetValue, Product, ProductSearchResult } from '@/services/product/records';
import type { APIResultType, FilterSortViewStyle, ManualLoadingStatus, ProductSourceType } from './enums';
import type { CustomEntry, ListPadding, Row } from './rows';
import type { RangeEntry } from './slider';
import type { CardPosition } from './useProductController';

export type Products = readonly Product[];

/** Each array has one entry per section. */
interface Sections<Data> {
  data?: readonly Data[];
  title?: readonly string[];
  sectionConfig?: readonly unknown[];
}
type Codes = readonly string[];
/**
 * Checking `type` narrows `data`: a search has a string, a list of codes an array, and a source
 * with sections one entry per section. `data` may be missing in each case, so it has to be checked
 * even after narrowing.
 */
type Source =
  | { type: typeof ProductSourceType.rawProductArrayData; data?: Products }
  | { type: typeof ProductSourceType.rawAPIData; data?: ProductSearchResult }
  | { type: typeof ProductSourceType.emptyQueryData; data?: undefined }
  | {
      type:
        | typeof ProductSourceType.search
        | typeof ProductSourceType.rawQuery
        | typeof ProductSourceType.Y46productCode
        | typeof ProductSourceType.K7productCode;
      data?: string;
    }
  | { type: typeof ProductSourceType.Y46ProductCodeArray | typeof ProductSourceType.K7productCodeArray; data?: Codes }
  | { type: typeof ProductSourceType.multiSectionQueryOrSearch; data?: Sections<string> }
  | {
      type: typeof ProductSourceType.multiSectionK7ProductCode | typeof ProductSourceType.multiSectionY6ProductCode;
      data?: Sections<Codes>;
    }
  | { type: typeof ProductSourceType.multiSectionProductArrayData; data?: Sections<Products> };
/** With `sourceUpdateConcat`, a new array of products is appended to those already shown. */
export type ProductSource = Source & { sourceUpdateConcat?: boolean };

export interface SectionHeader {
  index: number;
  /**
   * Null when the section has no response to show, so a section component must not read it
   * unchecked.
   */
  apiData: ProductSearchResult | null;
  title: string;
  itemConfig: unknown;
}

export interface SearchRequest {
  query?: string;
  page?: number;
  /** A preview for the filter popup, which does not change the list. */
  isFilter?: boolean;
  isSort?: boolean;
}
export type CallAPI = (request: SearchRequest) => Promise<ProductSearchResult>;

export interface RequestClient {
  /** Resolves to the response body. The parameters are not encoded yet. */
  get: (path: string, options: { params: Record<string, string> }) => Promise<unknown>;
}

/**
 * A value taken out of its facet no longer tells where it belongs, so the facet's name and code
 * travel with it.
 */
export interface AppliedValue extends FacetValue {
  parentName?: string;
  parentCode?: string;
}

/** Facets that the filter popup shows as one category. */
export interface CombinedItem {
  name: string;
  code: string;
  /**
   * The popup controller matches these against facets to decide whether the category exists, and
   * against the codes in the query to list what is selected. An entry has to equal the code in the
   * query to show up as selected.
   */
  targetFilters: readonly string[];
}

/**
 * The two lists run in parallel: resetting a slider replaces `selected[i]` with `total[i]`.
 * Entries must therefore keep the same order in both.
 */
interface Ranges {
  selectedMinMaxRange?: readonly RangeEntry[] | null;
  totalMinMaxRange?: readonly RangeEntry[] | null;
  /**
   * The popup controller calls this just before it applies a changed result, so the ranges can be
   * passed in again when the popup next opens.
   */
  saveSliderData: (selected: readonly RangeEntry[], total: readonly RangeEntry[]) => void;
}

export interface FilterSettings {
  /**
   * Only an explicit false opens the popup on its list of categories. If left out, the popup opens
   * on the first facet that is not hidden.
   */
  firstTimeSelected?: boolean;
  hiddenFilterItem?: readonly string[];
  /**
   * A facet counts as a slider if its name or its code matches. The selected range is looked up in
   * the query by `code` alone.
   */
  setFilterItemToSlider?: readonly { name: string; code: string }[];
  combineFilterItem?: readonly CombinedItem[];
  filterSortCustomConfig?: object;
  /**
   * With true, later responses can widen the total range: 12 to 48, followed by prices of 20 and
   * 89.5, becomes 12 to 90. With false it stays 12 to 48.
   */
  sliderItemDontUpdateMinMax?: boolean;
  /**
   * Matters when a new response lacks the open facet. False goes back to the list of categories,
   * and any other value opens the first facet of the response.
   */
  filterItemClickNotReturnBackToFirstItem?: boolean;
  /**
   * Without this, the popup controller's `isLoading` stays false, and loading is reported only
   * through its callbacks.
   */
  getCallApiLoadingFromReRender?: boolean;
}
export interface FilterPopupProps extends FilterSettings, Ranges {
  apiData: ProductSearchResult;
  /**
   * Resetting the filters returns to this response. Without it, a reset does nothing.
   */
  firstTimeApiData?: ProductSearchResult;
  callAPI: CallAPI;
  /**
   * Called without a result if the query is still the one the popup started from, so there is
   * nothing new to show.
   */
  onApplyBtnClick: (result?: ProductSearchResult) => void;
  onCancelBtnClick: () => void;
  visible: boolean;
}
export interface SortPopupProps {
  sortData?: ProductSearchResult['sorts'];
  visible: boolean;
  filterSortCustomConfig?: object;
  /** Sorts by `sortData[index]`. */
  onApplyBtnClick: (index: number) => void;
  onCancelBtnClick: () => void;
}
export interface FilterSortBarProps extends Ranges {
  type?: ProductSourceType;
  config: FilterSortView;
  apiData?: ProductSearchResult;
  firstTimeApiData?: ProductSearchResult;
  /**
   * Only 0 turns the number off in the bar. An unknown count, undefined, does not.
   */
  selectedFilterNum?: number;
  callAPI: CallAPI;
  /**
   * True opens the list's filter popup and false closes it. A bar with popups of its own does not
   * call this.
   */
  onFilterBtnClick: (show: boolean) => void;
  onSortBtnClick: (show: boolean) => void;
  onFilterApplyBtnClick: (result?: ProductSearchResult) => void;
  onSortApplyBtnClick: (index: number) => void;
}

export interface FilterSortView extends FilterSettings {
  type?: FilterSortViewStyle;
  sortKey?: string;
  sortQueryKeyName?: string;
  filterQueryKeyName?: string;
  /** Also lists filters that were selected in the first response, such as the list's own category. */
  showFirstTimeQueryFilterValue?: boolean;
  getSelectedFilterValues?: (values: readonly AppliedValue[]) => void;
  /**
   * The bar slides only if `animation` is set and the view's `type` is `onTop`.
   */
  animationBar?: { animation?: boolean; barHeight?: number };
  /** The bar shows the popups itself. */
  customDisplaySortFilterPopup?: boolean;
  FilterSortTopBarComponent?: ComponentType<FilterSortBarProps>;
  FilterPopupComponent?: ComponentType<FilterPopupProps>;
  SortPopupComponent?: ComponentType<SortPopupProps>;
}

export interface ProductCardProps<Config = unknown> extends CardPosition {
  data: Product;
  config?: Config;
}

export interface LayoutProps {
  itemDisplayType?: { horizontal?: boolean; columns?: number };
  contentHeader?: ReactElement;
  header?: ReactElement;
  addCustomComponent?: readonly CustomEntry[];
  noDataNoHeader?: boolean;
  backgroundMode?: boolean;
  APINoDataComponent?: ReactElement;
  FirstTimeScrollToEndLoadingComponent?: ReactElement;
  source: ProductSource;
  setFilterSortView?: FilterSortView;
  listWidth?: number;
  flatListPadding?: ListPadding;
  itemLeftRightSpacing?: number;
  additionalTopPadding?: number;
  additionalBottomPadding?: number;
  /** Rows that stick to the top while scrolling, where 0 is `header`. */
  stickyHeaderIndices?: readonly number[];
  /**
   * `maintainVisibleContentPosition` is left out of the type, so a caller cannot set it here.
   */
  otherProps?: Partial<Omit<FlashListProps<Row>, 'maintainVisibleContentPosition'>>;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
}

export interface ControllerProps extends LayoutProps {
  requestClient?: RequestClient;
  apiPath?: string;
  fields?: string;
  apiPageSize?: number;
  queryKeyName?: string;
  defaultSortValue?: string;
  /** Appended to the parameters of every request. Begins with "&". */
  addOnApiParam?: string;
  /** Sent instead of query, fields and page size. */
  fullCustomParam?: string;
  /**
   * Gets the request as a function, so a wrapper can do work before it is sent and after it is
   * answered.
   */
  network?: (send: () => Promise<unknown>) => Promise<unknown>;
  onApiReturnFix?: (answer: unknown) => unknown;
  apiResultType?: APIResultType;
  /** If one section fails to load, none is shown. */
  multiSectionOneFailDontDisplay?: boolean;
  manualLoadingStatus?: ManualLoadingStatus;
  onEndNextPage?: boolean;
  onProductInitSuccess?: (data: ProductSearchResult | Products | readonly ProductSearchResult[] | null) => void;
  /** Called with all products of the list whenever they change. A list with sections passes none. */
  onProductsChange?: (products: Products) => void;
  getNowAPIData?: (answer: ProductSearchResult, isFilter: boolean, isSort: boolean) => void;
  getFirstTimeAPIData?: (result: ProductSearchResult) => void;
  getTotalProductLength?: (total?: number) => void;
  onEndReached?: (page: number | null) => void;
  handleAppliedFilterOption?: (facets: readonly Facet[], isFirst: boolean) => readonly Facet[] | undefined;
  loadingComponent?: { LoadingComponent: ComponentType; isCoverProductList?: boolean; dataUpdateReLoading?: boolean };
  isDisableVerticalScrollIndicator?: boolean;
  isDisableHorizontalScrollIndicator?: boolean;
  isDisableUpdateScroll?: boolean;
}

/**
 * The type parameters tie each config to the component that receives it, so a
 * `productCustomConfig` that does not suit `ProductComponent` fails to compile.
 */
export interface ProductListProps<Config = unknown, SectionConfig = unknown> extends ControllerProps {
  ProductComponent: ComponentType<ProductCardProps<Config>>;
  productCustomConfig?: Config;
  SectionComponent?: ComponentType<SectionHeader & { config?: SectionConfig }>;
  sectionCustomConfig?: SectionConfig;
  footer?: ReactElement;
  ScrollToEndLoadingComponent?: ReactElement;
  AllDataCompleteComponent?: ReactElement;
  /** Shown below the products when a page fails to load. */
  renderFailure?: (retry: () => void) => ReactNode;
  itemTopBottomSpacing?: number;
  disableAutoProductWidthMargin?: boolean;
  scrollViewMode?: boolean;
  style?: StyleProp<ViewStyle>;
}
