import type { Brand, Text } from '../product/catalogue';
import list from './stores.json';

/** What editors have put onto a store's page. Anything may be missing, and some of it is wrong. */
interface Block {
  title?: Text;
  typeCode?: string;
  /** A picture from banners.json. */
  banner?: string;
  searchQuery?: string;
  productCodes?: string;
  categoryCodes?: string;
}
export interface Store extends Text {
  code: string;
  /** Codes of what it sells. */
  brands: string[];
  /** It belongs to a supplier, with their own terms. */
  isSupplier?: boolean;
  isFeatured?: boolean;
  about: Text;
  terms?: Text;
  /** An emoji, where the store has no brand's logo. */
  art?: string;
  badge: object;
  /** From banners.json: the large ones, those of featured brands, and a supplier's two rows. */
  banners: string[];
  featured: string[];
  strip?: string[];
  squares?: string[];
  blocks: Block[];
}

/** The stores within the shop that sell one or more brands. */
export const stores: readonly Store[] = list;

export const storesOf = ({ code }: Brand) => stores.filter(({ brands }) => brands.includes(code));
export const pathOf = ({ code, isSupplier }: Store) => `/${isSupplier ? 'lsc' : 'lf'}/${code}`;
