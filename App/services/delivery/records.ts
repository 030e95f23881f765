import type { PickupStore } from '@/services/cart/records';

/** A store of the chain. The server may leave out any field. */
export interface Store extends PickupStore {
  id?: string;
  /** The store's format, which has a logo. */
  storeContent?: string;
  smallLogo?: { url?: string };
  brandlogo?: string;
  addressData?: { districtText?: string; regionCode?: string; districtCode?: string };
  geoPoint?: { latitude?: number; longitude?: number };
  /** The position, in lists of stores that stock a product. */
  latitude?: number;
  longitude?: number;
  /** Kilometres from the shopper. */
  distance?: number;
  distanceKm?: number | '';
  /** "1.2 Km" */
  formattedDistance?: string;
  /**
   * `code` holds the hours of all days in both languages: "en: 8:00 - 22:00^zt: ...^". The first note of
   * `weekDayOpeningList` is what a cart shows of them, without words: "^X^8:00 - 22:00".
   */
  openingHours?: { code?: string; weekDayOpeningList?: readonly { note?: string }[] };
  /** "C" for click and collect, "K" for parking, and others. */
  zuduFeatures?: readonly { code?: string }[];
  stockStatus?: string;
  /** Off for a store where an order cannot be picked up. */
  isHKExpressStore?: boolean;
  mapUrl?: string;
}

export interface Pagination {
  currentPage?: number | string;
  totalPages?: number;
  totalResults?: number;
}
export interface StoreList {
  stores?: readonly Store[];
  pagination?: Pagination;
}

/** Region name → names of its districts. */
export type RegionDistrictMap = Readonly<Record<string, readonly string[]>>;
export interface RegionDistricts {
  regionCode: string;
  regionName: string;
  districts: readonly string[];
}
export interface StoreBrand {
  name: string;
  count?: number;
}
export interface StoreFacility {
  code: string;
}
