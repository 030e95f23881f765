/*
 * Draws the sections of the filter panels from the store and writes each tap straight back to it.
 * `FacetListSection` does this for any facet list, and most sections merely configure it with a
 * list, a title and a component that draws one value. Delivery and price have their own shape in
 * the store and so their own components. Each change to a list or the price is followed by a new
 * count, which the apply button depends on.
 */
import type { ComponentProps } from 'react';
import { useSelector } from 'react-redux';
import { CheckBox } from '@/components/kit/CheckBox';
import { Rating } from '@/components/kit/Rating';
import Tag from '@/components/kit/Tag';
import { textStyles } from '@/components/theme';
import { I18n, type TextKey } from '@/i18n';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import type { RootState } from '@/store/reducers';
import type { PriceRange } from '@/utils/filters/filterQuery';
import { isPriceRangeNarrowed } from '@/utils/filters/itemFilterResult';
import { pushOtherEnd } from '@/utils/filters/priceStops';
import type { ItemFilterOption } from '@/utils/listing/filterData';
import { CheckBoxK7 } from '../CheckBoxK7';
import { FilterOption, FilterSection } from '../FilterOption';
import { FilterPrice } from '../FilterPrice';
import { PriceFilterStore } from './controller';
import {
  updateSelectedCount,
  toggleFacetOption,
  clearFacetList,
  useFacetList,
  type FacetListKey,
} from './useFacetList';

type OptionProps = ComponentProps<typeof FilterOption>;
/**
 * The four components below take these same props, so that a section can pick any of them as its
 * `Value`.
 */
type ValueProps = ComponentProps<NonNullable<OptionProps['Value']>>;

/**
 * A count that is 0 or missing is left out, so the label is just the name.
 */
const Box = ({ value: { code, name, count, isChecked }, onTick }: ValueProps) => (
  <CheckBox
    name={count ? `${name} (${count})` : name}
    checked={isChecked}
    change={() => onTick(code)}
    numberOfLines={null}
    labelStyle={textStyles.body}
  />
);
/**
 * Hands `onTick` over as it is and so relies on being called with `value`, whereas the other three
 * pass the code themselves.
 */
const Pill = ({ value: { code, name, count, isChecked }, onTick }: ValueProps) => (
  <CheckBoxK7 value={code} label={name} count={count} active={isChecked} onPress={onTick} />
);
const Chip = ({ value: { code, name, count, isChecked }, onTick }: ValueProps) => (
  <Tag label={name} count={count} active={isChecked} onPress={() => onTick(code)} />
);
/** The name of a rating begins with its number of stars. */
const Stars = ({ value: { code, name, isChecked }, onTick }: ValueProps) => (
  <Tag tick active={isChecked} onPress={() => onTick(code)}>
    <Rating rating={Number.parseFloat(name)} size={12} />
  </Tag>
);

/**
 * An empty array adds nothing in `flatMap`, so options that are unticked or have no name drop out:
 * Tea ticked and Milk unticked gives `['Tea']`.
 */
const tickedNames = (options: readonly ItemFilterOption[]) =>
  options.flatMap(({ name, checked }) => (checked && name) || []);

interface Props extends Pick<OptionProps, 'Value' | 'isWrapped' | 'limit' | 'showAllFrom' | 'startsClosed'> {
  list: FacetListKey;
  title: TextKey;
  /** Opens the page with all values. */
  onPressShowAll?: () => void;
}

function FacetListSection({ list, title, onPressShowAll, ...look }: Props) {
  const options = useFacetList(list);
  // A list without options gets no heading either.
  if (options.length === 0) return null;
  // The position serves as the code: "2" leads back to `options[2]`, the very object in the store.
  // `toggleFacetOption` finds it by identity and would append a copy as a new option. The names of
  // ticked options are only hinted at in sections that have a page with all values.
  return (
    <FilterOption
      {...look}
      name={I18n.t(title)}
      hint={onPressShowAll && tickedNames(options).join(', ')}
      values={options.map(({ name = '', itemCount, checked = false }, index) => ({
        code: String(index),
        name,
        count: itemCount,
        isChecked: checked,
      }))}
      onTick={(index) => toggleFacetOption(list, options[Number(index)])}
      onClear={() => clearFacetList(list)}
      onPressShowAll={onPressShowAll}
    />
  );
}

/** Opens a page with all values of one kind. */
export type OpenSelectMorePage = (kind: 'category' | 'brand' | 'origins' | 'buyItAgain') => void;
interface Opener {
  openSelectMorePage: OpenSelectMorePage;
}

/**
 * The choice is a single flag and not a list, so it is flipped directly, without
 * `updateSelectedCount`.
 */
export function DeliveryOptionSection() {
  const isSDD = useSelector(({ itemFilter }: RootState) => itemFilter.isSDD);
  return (
    <FilterSection name={I18n.t('itemFilter.deliveryOption')}>
      <CheckBoxK7
        label={I18n.t('goodsDetail.supplierDirectDelivery')}
        active={isSDD}
        onPress={() => AppStore.dispatch(ItemFilterActions.updateFilter('isSDD', !isSDD))}
      />
    </FilterSection>
  );
}

export const CategorySection = ({ openSelectMorePage }: Opener) => (
  <FacetListSection
    list="itemCategories"
    title="itemFilter.category"
    Value={Box}
    limit={7}
    showAllFrom={3}
    onPressShowAll={() => openSelectMorePage('category')}
  />
);

export const BrandSection = ({ openSelectMorePage }: Opener) => (
  <FacetListSection
    list="itemBrands"
    title="itemFilter.brand"
    Value={Pill}
    limit={8}
    onPressShowAll={() => openSelectMorePage('brand')}
  />
);

export const ScoreSection = () => (
  <FacetListSection startsClosed isWrapped list="itemScores" title="itemFilter.review" Value={Stars} />
);

/**
 * The ticked offers are also named in the hint of the price section, which counts together with
 * them.
 */
export const OfferSection = () => (
  <FacetListSection startsClosed list="itemOffers" title="itemFilter.promotion" Value={Pill} />
);

export const OriginSection = ({ openSelectMorePage }: Opener) => (
  <FacetListSection
    isWrapped
    list="itemOrigins"
    title="itemFilter.origin"
    Value={Chip}
    limit={8}
    showAllFrom={8}
    onPressShowAll={() => openSelectMorePage('origins')}
  />
);

export const AdvancedOptionsComponent = () => (
  <FacetListSection startsClosed isWrapped list="itemAdvancedOption" title="itemFilter.advanced" Value={Chip} />
);

/** The product types of a member's past purchases. */
export const TypesSection = ({ openSelectMorePage }: Opener) => (
  <FacetListSection
    list="itemTypes"
    title="itemFilter.category"
    Value={Box}
    limit={7}
    showAllFrom={3}
    onPressShowAll={() => openSelectMorePage('buyItAgain')}
  />
);

/** Enough steps for the slider to feel continuous. */
const MAX_STOPS = 240;

/**
 * Lets the user narrow the price between the ends that the list has. The range in the store drives
 * the slider, and `PriceFilterStore` remembers the choice for the next opening.
 */
export function PriceComponent() {
  const priceRange = useSelector(({ itemFilter }: RootState) => itemFilter.priceRange);
  const offers = useFacetList('itemOffers');
  // Until a range is chosen, both thumbs rest at the ends.
  const { min, max, currMin = min, currMax = max } = priceRange;
  // A `min` of 0 is a valid end, but a `max` of 0 leaves no range to choose from, so the section
  // is hidden.
  if (min === undefined || currMin === undefined || !max || currMax === undefined) return null;
  // From 0 to 1200 the stops are 5 apart, which makes 240 of them. From 3.5 to 40.9 they would be
  // closer than a dollar, so the distance is 1 and there are 38.
  const apart = Math.max(1, (max - min) / MAX_STOPS);
  // The last of these stays below `max`, which is therefore appended when the slider is rendered.
  // If both ends are equal, this is empty and `max` is the only stop.
  const stops = Array.from({ length: Math.ceil((max - min) / apart) }, (_, index) => Math.floor(min + index * apart));
  const choosePrice = (price: PriceRange) => {
    // Remembered as chosen, before it is limited to the present ends, because `restorePrice`
    // limits it anew to the ends it finds later.
    PriceFilterStore.price = price;
    // Prices rounded to whole dollars may be beyond the real ends, which would count as a chosen range.
    const lowest = Math.max(min, price[0]);
    const highest = Math.min(max, price[1]);
    AppStore.dispatch(
      ItemFilterActions.updateFilter('priceRange', { ...priceRange, currMin: lowest, currMax: highest }),
    );
    // Reads the range from the store, so it has to come after the dispatch. A narrowed range adds
    // one to the number of ticked offers.
    updateSelectedCount('itemOffers');
  };
  // A range from 4 to 40.9 with the offer Sale ticked reads "$4-40.9, Sale". The empty array
  // vanishes in `flat`, so that a full range leaves no stray comma.
  const hint = [isPriceRangeNarrowed(priceRange) ? `$${currMin}-${currMax}` : [], tickedNames(offers)]
    .flat()
    .join(', ');
  return (
    <FilterSection name={I18n.t('itemFilter.priceAndOffer')} hint={hint} startsClosed={!PriceFilterStore.canUsePrice()}>
      <FilterPrice
        stops={[...stops, max]}
        range={[currMin, currMax]}
        onPriceChange={choosePrice}
        correctRange={pushOtherEnd}
      />
    </FilterSection>
  );
}
