import { randomUUID } from 'node:crypto';
import { EnvConfig } from '../../App/config/EnvConfig';
import type { Hosts } from '../app';
import { languageOf } from '../language';
import { stores } from '../delivery/stores';

/** Lets shoppers scan and pay in a store. */
export function scanAndGo({ app }: Hosts) {
  const tokens = new Set<string>();
  app.get('/SAG/User/CreateToken', (c) => {
    if (c.req.query('appKey') !== EnvConfig.APP_KEY) return c.json({ message: 'Unknown app' }, 403);
    const token = randomUUID();
    tokens.add(token);
    return c.json({ token, committedOrderQty: 0 });
  });
  app.get('/SAG/Store/GetStore', (c) => {
    if (!tokens.has(c.req.query('token') ?? '')) return c.json({ message: 'Unknown token' }, 403);
    const store = stores.find(({ zuduStoreNumber }) => zuduStoreNumber === c.req.query('storeId'));
    return c.json({ data: { storeName: store?.displayName[languageOf(c)] } });
  });
}
