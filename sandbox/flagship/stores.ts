import type { Brand, Text } from '../product/catalogue';
import list from './stores.json';

/** A section that editors have added to a store's page. Any field may be missing or wrong. */
interface Block {
  title?: Text;
  typeCode?: string;
  /** A banner from banners.json. */
  banner?: string;
  searchQuery?: string;
  productCodes?: string;
  categoryCodes?: string;
}
export interface Store extends Text {
  code: string;
  /** Codes of the brands that it sells. */
  brands: string[];
  /** Whether it belongs to a supplier, who has their own terms. */
  isSupplier?: boolean;
  isFeatured?: boolean;
  about: Text;
  terms?: Text;
  /** An emoji, for stores without a brand logo. */
  art?: string;
  badge: object;
  /** Names in banners.json: the main banners, those of featured brands, and a supplier's two rows. */
  banners: string[];
  featured: string[];
  strip?: string[];
  squares?: string[];
  blocks: Block[];
}

/** The stores within the shop that sell one or more brands. */
export const stores: readonly Store[] = list;

export const storesOf = ({ code }: Brand) => stores.filter(({ brands }) => brands.includes(code));
export const storePathOf = ({ code, isSupplier }: Store) => `/${isSupplier ? 'lsc' : 'lf'}/${code}`;
