import type { FlagshipStore } from '@/services/flagship/records';

const FEATURED_COUNT = 6;

/** The featured stores, and all others. */
export function formFlagshipStoresResponse({ flagshipStores = [] }: { flagshipStores?: readonly FlagshipStore[] }) {
  const feature = flagshipStores.filter(({ isFeatured }) => isFeatured).slice(0, FEATURED_COUNT);
  return { feature, all: flagshipStores.filter((store) => !feature.includes(store)) };
}

const LETTERS = { aToJ: /^[a-j]/i, kToR: /^[k-r]/i, sToZ: /^[s-z]/i };
const keyOf = ({ name, code = '' }: FlagshipStore) => (name ?? code).toLowerCase();

/** All stores by name, and grouped by first letter. Names in other scripts are grouped with the numbers. */
export function sortAllStoresTabData(stores: readonly FlagshipStore[] = []) {
  const all = stores.toSorted((a, b) => Number(keyOf(a) > keyOf(b)) - Number(keyOf(a) < keyOf(b)));
  const storesUnder = (letters: RegExp) => all.filter(({ name = '' }) => letters.test(name));
  return {
    all,
    aToJ: storesUnder(LETTERS.aToJ),
    kToR: storesUnder(LETTERS.kToR),
    sToZ: storesUnder(LETTERS.sToZ),
    byNum: storesUnder(/^(?![a-z])/i),
  };
}

const OWN_CHAIN = 'larchmart';

/**
 * Moves the shop's own chain to the front, followed by the stores with these codes. Without codes, the order stays.
 * Sorts the given list in place.
 */
export function sortByFlagshipStore<Store extends FlagshipStore>(stores: Store[], codes: readonly string[]) {
  if (codes.length === 0) return stores;
  const rank = ({ name, code = '' }: Store) => {
    if (name === OWN_CHAIN) return 0;
    return codes.includes(code) ? 1 : 2;
  };
  return stores.sort((a, b) => rank(a) - rank(b));
}
