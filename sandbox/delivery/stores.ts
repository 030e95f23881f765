import options from './options.json';
import data from './stores.json';

type Texts = Record<'EN' | 'ZT', string>;
const COUNT = 500;
/** The distance between a district's stores, which are five in a row: about 400 metres, in degrees. */
const APART = 0.004;
const ROW = 5;

const inBothLanguages = (text: (language: 'EN' | 'ZT') => string): Texts => ({ EN: text('EN'), ZT: text('ZT') });
const areaOf = (id: string) => options.AREA.find((area) => area.id === id) ?? options.AREA[0]!;

/**
 * Generates enough stores for a whole city, in addition to the known ones. The districts take turns, each with its next
 * street.
 */
const generatedStores = Array.from({ length: COUNT - data.known.length }, (_, i) => {
  const places = Object.entries(data.centres) as [string, [number, number]][];
  const [district, [north, east]] = places[i % places.length]!;
  const ofDistrict = Math.floor(i / places.length);
  const street = data.streets[ofDistrict % data.streets.length]!;
  const [row, column] = [Math.floor(ofDistrict / ROW), ofDistrict % ROW];
  /** Varies the positions, so that the stores don't form an exact grid. */
  const positionShift = ((i * 7) % 11) / 11;
  const house = 1 + ((i * 7) % 180);
  const label = options.DISTRICT.find(({ id }) => id === district)!.label;
  return {
    number: String(1000 + i),
    name: inBothLanguages((language) =>
      language === 'EN' ? `${label.EN}, ${street.EN}` : `${label.ZT}${street.ZT}店`,
    ),
    district,
    street: inBothLanguages((language) => (language === 'EN' ? `${house} ${street.EN}` : `${street.ZT}${house}號`)),
    at: [north + (row - 2.5 + positionShift / 2) * APART, east + (column - 2 + positionShift) * APART],
    payCollect: i % 4 !== 0,
    express: i % 3 !== 0,
    island: false,
  };
});

function hoursOf(i: number) {
  const from = `${7 + (i % 3)}:30`;
  const code =
    i % 4 === 1
      ? `en: Mon to Sat ${from} - 22:00<br>Sun 9:30 - 21:00<br>Fish counter closed on Mondays^zt: 星期一至六 ${from} - 22:00<br>星期日 9:30 - 21:00<br>魚檔星期一休息^`
      : `en: Daily ${from} - 22:00^zt: 每日 ${from} - 22:00^`;
  return { code, weekDayOpeningList: [{ note: `^X^${from} - 22:00` }] };
}

/** All stores in the platform's format, with texts in both languages. */
export const stores = [...data.known, ...generatedStores].map((store, i) => {
  const { label, parentId } = options.DISTRICT.find(({ id }) => id === store.district)!;
  const area = areaOf(parentId);
  const [latitude = 0, longitude = 0] = store.at;
  return {
    id: store.number,
    name: `LM${store.number}`,
    zuduStoreNumber: store.number,
    displayName: store.name,
    storeContent: data.formats[i % data.formats.length]!,
    address: {
      town: area.label,
      district: label,
      country: { isocode: 'HK' },
      formattedAddress: store.street,
      displayAddress1: store.street,
      streetName: store.street,
      phone: `2${String(5_000_000 + i * 37)} 3${String(6_000_000 + i * 41)}`,
    },
    addressData: { districtText: label, regionCode: area.id, districtCode: store.district },
    geoPoint: { latitude, longitude },
    openingHours: hoursOf(i),
    zuduFeatures: [{ code: 'C' }, ...(i % 5 === 0 ? [{ code: 'K' }] : [])],
    zuduPayCollect: store.payCollect,
    pickupExpressEligible: store.express,
    zuduSelfPickIsland: store.island,
    isHKExpressStore: store.express,
  };
});
export type SandboxStore = (typeof stores)[number];

export const storeOf = (name?: string) => stores.find((store) => store.name === name);
