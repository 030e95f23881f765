import type { Context } from 'hono';
import { K7_SCHEMA } from '../../App/config/schemas';
import { getKmDistance } from '../../App/utils/product/distance';
import type { Hosts } from '../app';
import { refuse } from '../cart/lines';
import { inLanguage, languageOf } from '../language';
import options from './options.json';
import { stores, type SandboxStore } from './stores';

const isOn = (c: Context, name: string) => c.req.query(name) === 'true';
const listIn = (text = '') => text.split(',').filter(Boolean);
const includesText = (texts: Record<string, string>, part: string) =>
  Object.values(texts).some((text) => text.toLowerCase().includes(part));

/** The stores that match a query, sorted by distance if it contains a location. */
function findStores(c: Context) {
  const query = (name: string) => c.req.query(name) ?? '';
  const keyword = query('keyword').trim().toLowerCase();
  const brands = listIn(Buffer.from(query('brands'), 'base64').toString());
  const services = listIn(query('service'));
  const lat = Number(query('latitude') || NaN);
  const lng = Number(query('longitude') || NaN);
  const matchesQuery = ({ address, displayName, storeContent, zuduFeatures, ...store }: SandboxStore) => {
    const { zuduPayCollect, pickupExpressEligible, zuduSelfPickIsland } = store;
    if (isOn(c, 'isCceOrCc') && !zuduPayCollect && !pickupExpressEligible && !zuduSelfPickIsland) return false;
    if (isOn(c, 'pickupExpressEligible') && !pickupExpressEligible) return false;
    // Every text contains an empty one, so criteria that were not given exclude nothing.
    if (!includesText(address.town, query('region').toLowerCase())) return false;
    if (!includesText(address.district, query('district').toLowerCase())) return false;
    const names = [displayName, address.formattedAddress, address.district];
    if (!names.some((text) => includesText(text, keyword))) return false;
    if (brands.length && !brands.includes(storeContent)) return false;
    return services.every((code) => zuduFeatures.some((feature) => feature.code === code));
  };
  const storesWithDistance = stores.filter(matchesQuery).map((store) => {
    const { latitude, longitude } = store.geoPoint;
    const distanceKm = getKmDistance({ lat, lng }, { lat: latitude, lng: longitude });
    return Number.isNaN(distanceKm)
      ? store
      : { ...store, distanceKm, formattedDistance: `${distanceKm.toFixed(1)} Km` };
  });
  if (Number.isNaN(lat * lng)) return storesWithDistance;
  return storesWithDistance.sort((one, other) =>
    'distanceKm' in one && 'distanceKm' in other ? one.distanceKm - other.distanceKm : 0,
  );
}

/** The store finder, and the stores where orders can be collected. */
export function deliveryRoutes({ commerce }: Hosts) {
  commerce.get(`${K7_SCHEMA}/users/:user/carts/:cart/checkFenStoresStock`, (c) => {
    const language = languageOf(c);
    const regionDistrictMap = options.AREA.map(({ id, label }) => ({
      regionCode: id,
      regionName: label[language],
      districts: options.DISTRICT.filter(({ parentId }) => parentId === id).map((one) => one.label[language]),
    }));
    const inStock = findStores(c).slice(0, 30);
    return c.json({ success: true, data: { stores: inLanguage(inStock, language), regionDistrictMap } });
  });

  const shop = commerce.basePath(`${K7_SCHEMA}/stores`);
  const sendStores = (c: Context) => {
    const pageSize = Number(c.req.query('pageSize') || 50);
    const currentPage = Number(c.req.query('currentPage') || 0);
    const all = findStores(c);
    return c.json({
      stores: inLanguage(all.slice(currentPage * pageSize, (currentPage + 1) * pageSize), languageOf(c)),
      pagination: { currentPage, pageSize, totalPages: Math.ceil(all.length / pageSize), totalResults: all.length },
    });
  };
  shop.get('/', sendStores);
  shop.get('/fenStores', sendStores);
  shop.get('/townsAndDistricts', (c) => {
    const language = languageOf(c);
    const districtsIn = (area: string) => options.DISTRICT.filter(({ parentId }) => parentId === area);
    return c.json(
      Object.fromEntries(
        options.AREA.map(({ id, label }) => [label[language], districtsIn(id).map((one) => one.label[language])]),
      ),
    );
  });
  shop.get('/brands', (c) => {
    const names = [...new Set(stores.map(({ storeContent }) => storeContent))];
    const countStores = (name: string) => stores.filter(({ storeContent }) => storeContent === name).length;
    return c.json({ brandInfos: names.map((name) => ({ name, count: countStores(name) })) });
  });
  shop.get('/services', (c) => c.json({ storeLocatorFeatures: [{ code: 'C' }, { code: 'K' }] }));
  shop.get('/details/storeno/:number', (c) => {
    const store = stores.find(({ zuduStoreNumber }) => zuduStoreNumber === c.req.param('number'));
    return store ? c.json(inLanguage(store, languageOf(c)) as object) : refuse(c, { msgCode: 'E110030' });
  });
}
