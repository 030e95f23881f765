import { I18n } from '@/i18n';

/** The sort orders of lists, with the shop's codes for them. */
export const SortOptionCodes = {
  popularity: 'bestSeller',
  new: 'new',
  bestOffer: 'bestOffer',
  price_asc: 'price-asc',
  price_desc: 'price-desc',
  rating: 'topRated',
  mostRelevant: 'mostRelevant',
} as const;

const codes: Readonly<Record<string, string | undefined>> = SortOptionCodes;
const ALL_SORTS = Object.keys(codes);
const PURCHASE_SORTS = ['recentPurchased', 'bestOffer', 'price_asc', 'price_desc'];

export const sortOptions = (cameFrom?: string) => {
  const sortKeys = cameFrom === 'search' ? ALL_SORTS : ALL_SORTS.filter((key) => key !== 'mostRelevant');
  return (cameFrom === 'buyItAgain' ? PURCHASE_SORTS : sortKeys).map((key) => ({
    value: codes[key],
    label: I18n.textOf(`sorterFilterBar.${key}`),
  }));
};
