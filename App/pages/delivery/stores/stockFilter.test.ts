import { expect, it } from 'vitest';
import { filterStores } from './stockFilter';

const store = (name: string, town: string, district: string, stockStatus: string, pickupExpressEligible = true) => ({
  name,
  address: { town, district },
  stockStatus,
  pickupExpressEligible,
});
const stores = [
  store('quay', 'Island', 'East', 'outOfStock'),
  store('hill', 'Island', 'South', 'lowInStock'),
  store('pier', 'Kowloon', 'Pier', 'inStock', false),
  store('lane', 'Kowloon', 'Lane', 'lowStock'),
];
const no = { inStock: false, cncOnly: false };
const east = { region: 'Island', district: 'East' };

it.each([
  ['shows the stores in the district of the cart', no, east, undefined, east, 'quay'],
  ['counts low stock as stock', { ...no, inStock: true }, {}, undefined, {}, 'hill pier lane'],
  [
    'leaves out stores without click & collect',
    { ...no, cncOnly: true },
    {},
    { region: 'Kowloon' },
    { region: 'Kowloon' },
    'lane',
  ],
  [
    'looks in other districts when that of the cart has none',
    { ...no, inStock: true },
    east,
    undefined,
    {},
    'hill pier lane',
  ],
  [
    'shows all when a whole region has none',
    { ...no, inStock: true },
    { region: 'Sea' },
    undefined,
    {},
    'quay hill pier lane',
  ],
  ['looks nowhere else when the shopper has chosen a place', { ...no, inStock: true }, {}, east, east, ''],
])('%s', (_, boxes, usual, chosen, place, names) => {
  const found = filterStores(stores, boxes, usual, chosen);
  expect([found.place, found.shown.map(({ name }) => name).join(' ')]).toEqual([place, names]);
});
