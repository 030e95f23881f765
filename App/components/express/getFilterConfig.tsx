import type { FilterPopupProps, FilterSortView, SortPopupProps } from '@/library/productList/types';
import { ExpressProductListFilter } from './ExpressProductListFilter';
import { ExpressProductListSortView } from './ExpressProductListSortView';

const SortPopup = (props: SortPopupProps) => <ExpressProductListSortView filterProps={props} />;
const FilterPopup = (props: FilterPopupProps) => <ExpressProductListFilter filterProps={props} />;

/** The sort and filter settings of the express lists. */
export const getFilterConfig = () =>
  ({
    firstTimeSelected: false,
    animationBar: { animation: false, barHeight: 0 },
    SortPopupComponent: SortPopup,
    sortKey: 'sort',
    sliderItemDontUpdateMinMax: true,
    FilterPopupComponent: FilterPopup,
    showFirstTimeQueryFilterValue: false,
    setFilterItemToSlider: ['originalPrice', 'markDownPrice', 'priceValue'].map((code) => ({ name: 'Price', code })),
    hiddenFilterItem: ['category'],
  }) satisfies FilterSortView;
