import { expect, it } from 'vitest';
import { withTickedFirst } from './ClickCollectContentList';

const stores = [{ zuduStoreNumber: '101' }, { zuduStoreNumber: '102' }, { zuduStoreNumber: '103' }];
const far = { zuduStoreNumber: '900', geoPoint: { latitude: 22.31, longitude: 114.2 } };
const here = { latitude: 22.3, longitude: 114.2 };

it.each([
  ['moves up', { zuduStoreNumber: '103' }, true, '103 101 102'],
  ['stands first although it is on no page yet', far, false, '900 101 102 103'],
  ['stays away from a search that it does not fit', far, true, '101 102 103'],
  ['changes nothing while there is none', undefined, false, '101 102 103'],
])('the store where the cart is collected %s', (_, ticked, isSearch, order) =>
  expect(
    withTickedFirst(stores, ticked, isSearch)
      .map(({ zuduStoreNumber }) => zuduStoreNumber)
      .join(' '),
  ).toBe(order),
);

it('tells how far away a store is that came without its list', () => {
  expect(withTickedFirst(stores, far, false, here)[0]?.distanceKm).toBeCloseTo(1.11, 1);
  expect(withTickedFirst(stores, far)[0]?.distanceKm).toBeUndefined();
});
