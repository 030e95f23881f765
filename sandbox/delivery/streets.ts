import type { Context } from 'hono';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { languageOf } from '../language';
import options from './options.json';
import data from './stores.json';

interface Query {
  term: string;
  maxResults?: number;
}

/** Each street is in one district. The streets of the members' addresses are included. */
const streets = [
  ...data.homes.map(({ district, ...name }) => ({
    name,
    district: options.DISTRICT.find(({ id }) => id === district)!,
  })),
  ...data.streets.map((name, i) => ({ name, district: options.DISTRICT[i % options.DISTRICT.length]! })),
];
const matchesTerm = (name: object, term: string) =>
  Object.values(name).some((text: string) => text.toLowerCase().includes(term.trim().toLowerCase()));

/** An image for the guide to the address search: a form with one more field filled in on each page. */
const picture = (page: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 300"><rect width="300" height="300" rx="24" fill="#E3EBFC"/>${[
    0, 1, 2,
  ]
    .map(
      (row) =>
        `<rect x="40" y="${70 + row * 60}" width="220" height="40" rx="20" fill="#fff"/><rect x="60" y="${84 + row * 60}" width="${row < page ? 150 : 40}" height="12" rx="6" fill="${row < page ? '#3F5AB5' : '#DDD'}"/>`,
    )
    .join('')}</svg>`;

/** Suggests addresses as the shopper types. */
export function streetSearchRoutes({ commerce }: Hosts) {
  const search = commerce.basePath(`${K7_SCHEMA}/address`);
  const readQuery = (c: Context) => c.req.json<Query>();

  search.post('/suggestions', async (c) => {
    const { term, maxResults = 5 } = await readQuery(c);
    const found = streets.filter(({ name }) => matchesTerm(name, term)).slice(0, maxResults);
    return c.json({ addresses: found.map(({ name }) => ({ streetName: name[languageOf(c)] })) });
  });
  search.post('/place', async (c) => {
    const { term } = await readQuery(c);
    const found = streets.find(({ name }) => Object.values(name).some((text) => term.includes(text)));
    return c.json(found ? { area: found.district.parentId, district: found.district.id } : {});
  });
  commerce.get('/medias/address/:page{[1-3]\\.svg}', (c) =>
    c.body(picture(parseInt(c.req.param('page'), 10)), 200, { 'Content-Type': 'image/svg+xml' }),
  );
}
