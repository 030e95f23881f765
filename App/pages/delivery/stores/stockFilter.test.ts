import { expect, it } from 'vitest';
import { narrow } from './stockFilter';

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
  ['shows the stores where the cart goes', no, east, undefined, east, 'quay'],
  ['counts little stock as stock', { ...no, inStock: true }, {}, undefined, {}, 'hill pier lane'],
  [
    'leaves out where nothing can be collected',
    { ...no, cncOnly: true },
    {},
    { region: 'Kowloon' },
    { region: 'Kowloon' },
    'lane',
  ],
  ['looks elsewhere when that district has none', { ...no, inStock: true }, east, undefined, {}, 'hill pier lane'],
  [
    'shows all when a whole region has none',
    { ...no, inStock: true },
    { region: 'Sea' },
    undefined,
    {},
    'quay hill pier lane',
  ],
  ['finds nothing in a place that the shopper has chosen', { ...no, inStock: true }, {}, east, east, ''],
])('%s', (_, boxes, usual, chosen, place, names) => {
  const found = narrow(stores, boxes, usual, chosen);
  expect([found.place, found.shown.map(({ name }) => name).join(' ')]).toEqual([place, names]);
});
