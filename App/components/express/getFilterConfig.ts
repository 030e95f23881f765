import { ExpressProductListFilter } from './ExpressProductListFilter';
import { ExpressProductListSortView } from './ExpressProductListSortView';

/** How the component library draws the express lists. */
export const getFilterConfig = () => ({
  firstTimeSelected: false,
  animationBar: { animation: false, barHeight: 0 },
  SortPopupComponent: ExpressProductListSortView,
  sortKey: 'sort',
  sliderItemDontUpdateMinMax: true,
  FilterPopupComponent: ExpressProductListFilter,
  showFirstTimeQueryFilterValue: false,
  setFilterItemToSlider: ['originalPrice', 'markDownPrice', 'priceValue'].map((code) => ({ name: 'Price', code })),
  hiddenFilterItem: ['category'],
  showCompareModeBtn: false,
});
