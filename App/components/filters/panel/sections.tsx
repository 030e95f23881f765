import { useSelector } from 'react-redux';
import { I18n, type TextKey } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import type { RootState } from '@/store/reducers';
import type { PriceRange } from '@/utils/filters/filterQuery';
import { isNarrowed } from '@/utils/filters/itemFilterResult';
import type { ItemFilterOption } from '@/utils/listing/filterData';
import { FilterClickBox } from '../FilterClickBox';
import { FilterOption, FilterSection } from '../FilterOption';
import { FilterPrice } from '../FilterPrice';
import { PriceFilterStore } from './controller';
import { reportCount, toggle, untick, useFacetList, type FacetList } from './useFacetList';

const { updateFilter } = ItemFilterActions;

interface Section {
  title: TextKey;
  startsClosed?: boolean;
  /** How many values stand in the panel. */
  limit?: number;
  /** The page that has them all, and the least number of values that leads there. */
  page?: 'SelectAllCategories' | 'PrivateMoreBrandToItemFilter' | 'SelectAllOrigins' | 'SelectAllTypes';
  showAllFrom?: number;
}
const SECTIONS: Readonly<Record<FacetList, Section>> = {
  itemCategories: { title: 'itemFilter.category', limit: 7, page: 'SelectAllCategories', showAllFrom: 3 },
  itemBrands: { title: 'itemFilter.brand', limit: 8, page: 'PrivateMoreBrandToItemFilter' },
  itemScores: { title: 'itemFilter.review', startsClosed: true },
  itemOffers: { title: 'itemFilter.promotion', startsClosed: true },
  itemOrigins: { title: 'itemFilter.origin', limit: 8, page: 'SelectAllOrigins', showAllFrom: 8 },
  itemAdvancedOption: { title: 'itemFilter.advanced', startsClosed: true },
  itemTypes: { title: 'itemFilter.category', limit: 7, page: 'SelectAllTypes', showAllFrom: 3 },
};

const tickedNames = (options: readonly ItemFilterOption[]) =>
  options.flatMap(({ name, checked }) => (checked && name) || []);

export function FacetListSection({ list }: { list: FacetList }) {
  const options = useFacetList(list);
  if (options.length === 0) return null;
  const { title, page, ...section } = SECTIONS[list];
  return (
    <FilterOption
      {...section}
      name={I18n.t(title)}
      hint={tickedNames(options).join(', ')}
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
  const offers = useFacetList('itemOffers');
  const { min, max, currMin = min, currMax = max } = priceRange;
  if (min === undefined || currMin === undefined || !max || currMax === undefined) return null;
  const apart = Math.max(1, (max - min) / STOPS);
  const stops = Array.from({ length: Math.ceil((max - min) / apart) }, (_, at) => Math.floor(min + at * apart));
  const choose = (price: PriceRange) => {
    PriceFilterStore.price = price;
    // Whole dollars at both ends are the whole range.
    const [lowest, highest] = [Math.max(min, price[0]), Math.min(max, price[1])];
    AppStore.dispatch(updateFilter('priceRange', { ...priceRange, currMin: lowest, currMax: highest }));
    reportCount('itemOffers');
  };
  const hint = [isNarrowed(priceRange) ? `$${currMin}-${currMax}` : [], tickedNames(offers)].flat().join(', ');
  return (
    <FilterSection name={I18n.t('itemFilter.priceAndOffer')} hint={hint} startsClosed={!PriceFilterStore.price}>
      <FilterPrice stops={[...stops, max]} range={[currMin, currMax]} onPriceChange={choose} />
    </FilterSection>
  );
}
