import type { CmsComponent, CmsPage } from '@/services/product/pageRecords';
import { StoreMode } from './storeQuery';

/** A component of a store's page, with the fields that could be read. */
export interface StoreComponent {
  uid?: string;
  typeCode?: string;
  name?: string;
  title?: string;
  startDate?: string;
  endDate?: string;
  picture?: string;
  /** A URL, or a path of the web shop. */
  link?: string;
  searchQuery?: string;
  brandUrl?: string;
  /** Separated by spaces. `orderedProductCodes` takes precedence, and is used as a search query unchanged. */
  productCodes?: string;
  orderedProductCodes?: string;
  categoryCodes?: string;
}

const asArray = <Item>(items?: readonly Item[]) => (Array.isArray(items) ? (items as readonly Item[]) : []);
const asText = (value: unknown) => (typeof value === 'string' && value.trim()) || undefined;
const urlOf = (media: unknown) => asText((media as { url?: unknown } | undefined)?.url);

export const readComponent = (component: CmsComponent): StoreComponent => ({
  uid: component.uid,
  typeCode: component.typeCode,
  name: asText(component.name),
  title: asText(component.title),
  startDate: asText(component.startDate),
  endDate: asText(component.endDate),
  picture: urlOf(component.media) ?? urlOf((component.banner as { media?: unknown } | undefined)?.media),
  link: asText(component.localizedUrlLink) ?? asText(component.urlLink),
  searchQuery: asText(component.searchQuery),
  brandUrl: asText(component.brandUrl),
  productCodes: asText(component.productCodes),
  orderedProductCodes: asText(component.orderedProductCodes),
  categoryCodes: asText(component.categoryCodes),
});

type Ids = readonly string[];
const idsIn = (component?: CmsComponent): Ids => [...new Set(asText(component?.banners)?.split(/\s+/))];

const PROMOTION = 'K7BrandPromotionComponent';
const PRODUCTS = 'K7BannerProductCarouselsComponent';
const CATEGORY = 'K7ProductCarouselComponent';

/** The parts of a store's page. It only has the ids of its banners, which have to be requested. */
export interface StorePage {
  background?: string;
  main: Ids;
  /** Banners of the brands that the store features. */
  featured: Ids;
  /** Wide banners. Only the stores of suppliers have these and the square ones. */
  strip: Ids;
  squares: Ids;
  blocks: readonly StoreComponent[];
  showsBrands: boolean;
}

export function readStorePage(page: CmsPage | undefined, storeMode: number): StorePage {
  const slots = asArray(page?.contentSlots?.contentSlot);
  const isBrand = storeMode === StoreMode.FlagshipStore;
  const by = isBrand ? 'slotId' : 'position';
  const inSlot = (name: string, key: 'slotId' | 'position' = by) =>
    asArray(slots.find((slot) => slot[key] === name)?.components?.component);
  const ofType = (name: string, type: string) => inSlot(name).filter(({ typeCode }) => typeCode === type);
  const backgroundOf = (components: readonly CmsComponent[]) => components[0] && readComponent(components[0]).picture;

  if (isBrand) {
    const blocks = [
      ...ofType('FlagshipLandingOwnBrandPromotionSlot', PROMOTION),
      ...ofType('FlagshipLandingOwnBrandBannerProductCarouselsSlot', PRODUCTS),
      ...ofType('FlagshipLandingOtherBrandsSlot', PRODUCTS),
      // The typo is the platform's.
      ...ofType('FlagshipLandingCatetoryProductCarouselSlot', CATEGORY),
    ];
    return {
      background: backgroundOf(ofType('FlagshipLandingBackgroundBannerSlot', 'K7BannerComponent')),
      main: idsIn(ofType('FlagshipLandingMainBannersSlot', 'K7RotatingImagesComponent')[0]),
      featured: idsIn(ofType('FlagshipLandingFeatureBrandSlot', 'K7BannerCollectionComponent')[0]),
      strip: [],
      squares: [],
      blocks: blocks.map(readComponent),
      showsBrands: inSlot('FlagshipLandingOwnBrands', 'position').length > 0,
    };
  }

  const CUSTOM = 'SellerCenterStorePageCustomSection';
  const STRIP = 'K7MiniBannerCollectionComponent';
  const SQUARES = 'K7SquareBannerCollectionComponent';
  // The header's banners are used if the page has no others of their type.
  const [header] = inSlot('SellerCenterStorePageHeaderBanners');
  const idsOfType = (type: string) => {
    const own = idsIn(ofType(CUSTOM, type)[0]);
    return own.length === 0 && header?.typeCode === type ? idsIn(header) : own;
  };
  return {
    background: backgroundOf(inSlot('SellerCenterStorePageHeaderBackground')),
    main: [STRIP, SQUARES].includes(header?.typeCode ?? '') ? [] : idsIn(header),
    featured: [],
    strip: idsOfType(STRIP),
    squares: idsOfType(SQUARES),
    blocks: [PROMOTION, PRODUCTS, CATEGORY].flatMap((type) => ofType(CUSTOM, type)).map(readComponent),
    showsBrands:
      inSlot('SellerCenterStorePageOwnBrandTiles')[0]?.flexType === 'SellerCenterStorePageOwnBrandTilesFlexComponent',
  };
}

/** The banners with these ids, in the same order. Those without an image are left out. */
export const bannersOf = (ids: Ids, components: readonly StoreComponent[] = []) =>
  ids.flatMap((id) => components.find(({ uid, picture }) => uid === id && picture) ?? []);
