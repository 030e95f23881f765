import { WP_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { stores } from '../delivery/stores';
import { moduleRecord } from '../home/expand';
import modules from './home.json';

const everyStore = stores.flatMap(({ isHKExpressStore, zuduStoreNumber }) => (isHKExpressStore ? zuduStoreNumber : []));
/** Items for all stores have to list every store. */
const moduleJson = JSON.stringify(modules.map(moduleRecord)).replaceAll(
  '"storeIds":"all"',
  `"storeIds":"${everyStore.join(',')}"`,
);

/** The express home page, as the shop's staff have put it together. */
export function expressRoutes({ app }: Hosts) {
  app
    .basePath(WP_SCHEMA)
    .get('/decorate/express', (c) => c.json({ success: true, data: [{ configJson: moduleJson }] }));
}
