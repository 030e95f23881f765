/*
 * Puts the sections of the full filter into a `FilterPanel`, which handles opening, reset and
 * apply. The two flags leave out the category or brand section and, in step with that, its entry
 * in `lists`.
 */
import { FilterPanel, type OpenedPanelProps } from './FilterPanel';
import * as sections from './sections';
import type { FacetListKey } from './useFacetList';

interface Props extends OpenedPanelProps {
  noCategoryFilter?: boolean;
  noBrandFilter?: boolean;
}

/**
 * `FilterPanel` passes over `itemOffers` when it clears these lists.
 */
const VISIBLE_LISTS: readonly FacetListKey[] = ['itemScores', 'itemOffers', 'itemOrigins', 'itemAdvancedOption'];

/** The panel with all filters of a list. */
export default function ItemFilter({ noCategoryFilter = false, noBrandFilter = false, ...opened }: Props) {
  // Must match the sections rendered below: a list missing here is not cleared by a reset, and a
  // hidden section should not be listed.
  const lists: readonly FacetListKey[] = [
    ...(noCategoryFilter ? [] : (['itemCategories'] as const)),
    ...(noBrandFilter ? [] : (['itemBrands'] as const)),
    ...VISIBLE_LISTS,
  ];
  return (
    <FilterPanel {...opened} lists={lists}>
      {(openSelectMorePage) => (
        <>
          <sections.DeliveryOptionSection />
          {!noCategoryFilter && <sections.CategorySection openSelectMorePage={openSelectMorePage} />}
          {!noBrandFilter && <sections.BrandSection openSelectMorePage={openSelectMorePage} />}
          <sections.ScoreSection />
          <sections.OfferSection />
          <sections.PriceComponent />
          <sections.OriginSection openSelectMorePage={openSelectMorePage} />
          <sections.AdvancedOptionsComponent />
        </>
      )}
    </FilterPanel>
  );
}
