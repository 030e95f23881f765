/*
 * Checks the sandbox's home page data for broken references, and its pages and pictures through
 * real requests to the two hosts. `lost` walks the data files and applies the check in `exists`
 * that has the same name as a field. The other tests compare the showroom's modules with the app's
 * own map and render each banner in three shapes.
 */
import { expect, it } from 'vitest';
import { webForAppNameMap } from '../../App/custom-module/webForAppNameMap';
import { createSandbox } from '../app';
import express from '../express/home.json';
import bundles from '../product/bundles.json';
import { brands, findProduct } from '../product/catalogue';
import { findBanner } from './banners';
import banners from './banners.json';
import data from './data.json';
import { findCategory } from './expand';
import flashSale from './flashSale.json';
import { showroom, tabs } from './tabs';

const { app, commerce } = createSandbox();

/** Whether a field of the data files refers to something that exists. */
const exists: Record<string, (value: never) => boolean> = {
  // One kind of module has a banner object of its own.
  banner: (banner: string | object) => typeof banner === 'object' || Boolean(findBanner(banner)),
  photo: (name: string) => Boolean(findBanner(name)),
  logo: (code: string) => brands.some((brand) => brand.code === code),
  brand: (code: string) => brands.some((brand) => brand.code === code),
  category: (code: string) => Boolean(findCategory(code)),
  queryString: (codes: string[]) => codes.every((code) => code in bundles),
  // The codes may be a list or one string with commas. Joining and splitting again brings both to
  // a flat list: ["1,2", "3"] becomes "1", "2", "3".
  productCodes: (codes: string | string[]) => [codes].flat().join().split(',').every(findProduct),
  products: (codes: string[]) => codes.every((code) => findProduct(code)?.flashSale),
  featured: (codes: string[]) => codes.every((code) => findProduct(code)?.flashSale),
  categoryCodes: (codes: string | string[]) =>
    [codes].flat().every((code) => ['newIn', 'memberPrice', 'bestSeller'].includes(code) || findCategory(code)),
  // Only entries that begin with a digit are looked up as products; others pass unchecked.
  scene: (things: string[]) => things.every((thing) => !/^\d/.test(thing) || findProduct(thing)),
};
/**
 * Collects each field that fails its check, with its key, so that a failing test names it. Fields
 * without a check, and those that pass, are searched further down.
 */
function lost(value: unknown): unknown[] {
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([key, inner]) =>
    exists[key]?.(inner as never) === false ? [{ [key]: inner as unknown }] : lost(inner),
  );
}

it('refers only to banners, brands, categories and products that exist', () => {
  expect(lost([tabs, showroom, data, flashSale, banners, express])).toEqual([]);
});

it('in the showroom, has every kind of module that the app knows, and one that it does not', async () => {
  const answer = await app.request('/app-web/zuvar/decorateCategory/categoryHome', {
    headers: { Cookie: 'sandbox-home=showroom' },
  });
  const { data: page } = (await answer.json()) as { data: { homepage: { configJson: string }[] } };
  const shown = page.homepage.flatMap(({ configJson }) =>
    (JSON.parse(configJson) as { id: string }[]).map(({ id }) => id),
  );
  // The app adds the header itself, and "topBrowseModule" has no renderer.
  const known = Object.keys(webForAppNameMap).filter(
    (id) => !['verticalProductHeader', 'topBrowseModule'].includes(id),
  );
  // The first check finds kinds that the showroom lacks. The second counts entries without
  // removing duplicates, so the unknown module may appear just once.
  expect(known.filter((id) => !shown.includes(id))).toEqual([]);
  expect(shown.filter((id) => !known.includes(id))).toHaveLength(1);
});

it.each(Object.keys(banners))('renders the banner "%s" in any shape', async (name) => {
  for (const [language, size] of [
    ['-EN', '300_600'],
    ['-ZT', '800_176'],
    ['', '276_260'],
  ]) {
    const answer = await commerce.request(`/medias/home/${name}${language}.svg?imageresize=${size}`);
    // Embedded base64 data is cut out first, since it could contain the letters "NaN" by chance.
    const picture = (await answer.text()).replace(/base64,[^"]*/g, '');
    expect(picture).toContain(`viewBox="0 0 ${size?.replace('_', ' ')}"`);
    expect(/NaN|undefined/.exec(picture)).toBeNull();
  }
});
