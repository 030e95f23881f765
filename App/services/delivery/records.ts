import type { PickupStore } from '@/services/cart/records';

/** A store of the chain. The server may omit any field. */
export interface Store extends PickupStore {
  id?: string;
  /** The store's format, which determines its logo. */
  storeContent?: string;
  smallLogo?: { url?: string };
  brandlogo?: string;
  addressData?: { districtText?: string; regionCode?: string; districtCode?: string };
  geoPoint?: { latitude?: number; longitude?: number };
  /** The position, in lists of stores that stock a product. Other lists use `geoPoint`. */
  latitude?: number;
  longitude?: number;
  /** Distance from the shopper in kilometres. */
  distance?: number;
  distanceKm?: number | '';
  /** "1.2 Km" */
  formattedDistance?: string;
  /**
   * `code` contains the hours of all days in both languages: "en: 8:00 - 22:00^zt: ...^". The cart displays the first
   * `note` of `weekDayOpeningList`, which contains only the times: "^X^8:00 - 22:00".
   */
  openingHours?: { code?: string; weekDayOpeningList?: readonly { note?: string }[] };
  /** "C" for click and collect, "K" for parking, and others. */
  zuduFeatures?: readonly { code?: string }[];
  stockStatus?: string;
  /** If false, a product's list of stores shows the store, but it can't be selected there. */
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
