import { useSelector } from 'react-redux';
import { I18n, type TextKey } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import type { RootState } from '@/store/reducers';
import type { PriceRange } from '@/utils/filters/filterQuery';
import { FilterClickBox } from '../FilterClickBox';
import { FilterOption, FilterSection } from '../FilterOption';
import { FilterPrice } from '../FilterPrice';
import { PriceFilterStore } from './controller';
import { reportCount, toggle, untick, useFacetList, type FacetList } from './useFacetList';

const { updateFilter } = ItemFilterActions;

interface Section {
  title: TextKey;
  /** How many values stand in the panel; the page of the list has them all. */
  first?: number;
  page?: 'SelectAllCategories' | 'PrivateMoreBrandToItemFilter' | 'SelectAllOrigins' | 'SelectAllTypes';
}
const SECTIONS: Readonly<Record<FacetList, Section>> = {
  itemCategories: { title: 'itemFilter.category', first: 7, page: 'SelectAllCategories' },
  itemBrands: { title: 'itemFilter.brand', first: 8, page: 'PrivateMoreBrandToItemFilter' },
  itemScores: { title: 'itemFilter.review' },
  itemOffers: { title: 'itemFilter.promotion' },
  itemOrigins: { title: 'itemFilter.origin', first: 8, page: 'SelectAllOrigins' },
  itemAdvancedOption: { title: 'itemFilter.advanced' },
  itemTypes: { title: 'itemFilter.category', first: 7, page: 'SelectAllTypes' },
};

export function FacetListSection({ list }: { list: FacetList }) {
  const options = useFacetList(list);
  if (options.length === 0) return null;
  const { title, first, page } = SECTIONS[list];
  return (
    <FilterOption
      name={I18n.t(title)}
      limit={first}
      values={options.map(({ name = '', itemCount, checked = false }, index) => ({
        code: String(index),
        name,
        count: itemCount,
        isTicked: checked,
      }))}
      onTick={(index) => toggle(list, options[Number(index)])}
      onClear={() => untick(list)}
      onPressShowAll={page && (() => NavigationService.push(page))}
    />
  );
}

export function DeliveryOptionSection() {
  const isSDD = useSelector(({ itemFilter }: RootState) => itemFilter.isSDD);
  return (
    <FilterSection name={I18n.t('itemFilter.deliveryOption')}>
      <FilterClickBox
        value={{ code: 'isSDD', name: I18n.t('goodsDetail.supplierDirectDelivery'), isTicked: isSDD }}
        onTick={() => AppStore.dispatch(updateFilter('isSDD', !isSDD))}
      />
    </FilterSection>
  );
}

/** More than anybody can tell apart on the slider. */
const STOPS = 240;

export function PriceComponent() {
  const priceRange = useSelector(({ itemFilter }: RootState) => itemFilter.priceRange);
  const { min, max, currMin = min, currMax = max } = priceRange;
  if (min === undefined || currMin === undefined || !max || currMax === undefined) return null;
  const apart = Math.max(1, (max - min) / STOPS);
  const stops = Array.from({ length: Math.ceil((max - min) / apart) }, (_, at) => Math.round(min + at * apart));
  const choose = (price: PriceRange) => {
    PriceFilterStore.price = price;
    AppStore.dispatch(updateFilter('priceRange', { ...priceRange, currMin: price[0], currMax: price[1] }));
    reportCount('itemOffers');
  };
  return (
    <FilterSection name={I18n.t('itemFilter.priceAndOffer')}>
      <FilterPrice stops={[...stops, max]} range={[currMin, currMax]} onPriceChange={choose} />
    </FilterSection>
  );
}
