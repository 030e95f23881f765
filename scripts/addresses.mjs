import { readFileSync } from 'node:fs';

/** What stands for the parameters of an address. */
const PARAMETERS = {
  itemCode: '301000',
  categoryCode: '04010000',
  brandCode: 'newmoor',
  keyword: 'milk',
  orderNo: '91000012',
  listCode: 'WL3001',
  shareType: 'wishlist',
  id: 'share-wl3001',
  promoId: '70010',
  topicId: '03010100?type=Cat',
  promotionType: 'New%20Arrivals',
};

/** The address of every screen that has one. Tests that open all screens include new ones this way. */
export const addresses = ['App/navigation/screens.ts', 'App/navigation/tabs/tabScreens.ts'].flatMap((file) =>
  [...readFileSync(file, 'utf8').matchAll(/ path: '(.*?)'/g)].map(
    ([, path]) => `/${path.replace(/:(\w+)\??/g, (_, name) => PARAMETERS[name] ?? '')}`,
  ),
);
