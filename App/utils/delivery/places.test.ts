import { expect, it } from 'vitest';
import { isLatitudeOrLongitude, sortByDistance } from './places';

it('sorts by distance, and puts stores with an unknown location last', () => {
  const stores = [
    { id: 'nowhere', latitude: '' },
    { id: 'far', latitude: 22.4, longitude: 114.2 },
    { id: 'here', distance: 0 },
    { id: 'near', latitude: '22.29', longitude: '114.2' },
    { id: 'told', distance: 3 },
  ];
  expect(sortByDistance(stores, { latitude: 22.28, longitude: 114.2 }).map(({ id }) => id)).toEqual([
    'near',
    'told',
    'far',
    'nowhere',
    'here',
  ]);
});

it.each([
  ['22.3', true],
  [0, true],
  ['', false],
  [undefined, false],
  ['north', false],
  [181, false],
])('%s is a coordinate: %s', (value, expected) => expect(isLatitudeOrLongitude(value)).toBe(expected));
