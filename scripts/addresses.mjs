import { readFileSync } from 'node:fs';

/** Example values for the parameters of screen URLs. */
const PARAMETERS = {
  itemCode: '301000',
  categoryCode: '04010000',
  brandCode: 'newmoor',
  keyword: 'milk',
  orderNo: '91000012',
  // Its screen is not opened, because an order accepts more products only until it is packed.
  orderCode: '',
  listCode: 'WL3001',
  shareType: 'wishlist',
  id: 'share-wl3001',
  promoId: '70010',
  topicId: '03010100?type=Cat',
  promotionType: 'New%20Arrivals',
  storeCode: '101',
  itemCodes: '301000,601100',
  estampType: 'KITCHEN2026',
  uid: 'hotpot',
};
/** Screens that show more with a query string, or without some of their parameters. */
const EXAMPLES = {
  'brand-stores/:storeCode/:categoryCode?': 'brand-stores/mistfold',
  offers: 'offers?page=/sp/hotpot-night',
  tags: 'tags?about=hotpot&products=502200%20601100',
};

function exampleOf(name, isOptional) {
  // Without an example, the home page would open instead of the screen.
  if (!isOptional && !(name in PARAMETERS)) throw new Error(`Add an example of "${name}" to scripts/addresses.mjs.`);
  return PARAMETERS[name] ?? '';
}

/** The URL of every screen that has one, so that tests that open all screens include new ones automatically. */
export const addresses = ['App/navigation/screens.ts', 'App/navigation/tabs/tabScreens.ts'].flatMap((file) =>
  [...readFileSync(file, 'utf8').matchAll(/ path: '(.*?)'/g)].map(
    ([, path]) => `/${EXAMPLES[path] ?? path.replace(/:(\w+)(\??)/g, (_, name, mark) => exampleOf(name, mark))}`,
  ),
);
