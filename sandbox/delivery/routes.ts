import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { stores } from '../cart/data.json';
import { refuse } from '../cart/lines';
import { inLanguage, languageOf } from '../language';
import options from './options.json';

/** The places that orders go to, and the stores where they can be picked up. */
export function delivery({ commerce }: Hosts) {
  commerce.get(`${K7_SCHEMA}/fieldOption/:field`, (c) => {
    const offered = Object.entries(options).find(([field]) => field === c.req.param('field'))?.[1] ?? [];
    return c.json({ fieldOptions: inLanguage(offered, languageOf(c)) });
  });

  const shop = commerce.basePath(`${K7_SCHEMA}/stores`);
  shop.get('/fenStores', (c) =>
    c.json({
      stores: inLanguage(stores, languageOf(c)),
      pagination: { currentPage: 0, totalPages: 1, totalResults: stores.length },
    }),
  );
  shop.get('/details/storeno/:number', (c) => {
    const store = stores.find(({ zuduStoreNumber }) => zuduStoreNumber === c.req.param('number'));
    return store ? c.json(inLanguage(store, languageOf(c)) as object) : refuse(c, { msgCode: 'E110030' });
  });
}
