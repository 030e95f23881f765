import { APP_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { inLanguage, languageOf } from '../language';
import data from './data.json';

export function home({ app }: Hosts) {
  app
    .basePath(APP_SCHEMA)
    .get('/advertisement/list', (c) => c.json({ data: inLanguage(data.advertisements, languageOf(c)) }));
}
