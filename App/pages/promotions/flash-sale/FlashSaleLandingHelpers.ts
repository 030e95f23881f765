import type { CmsComponent, CmsPage, CmsSlot } from '@/services/product/pageRecords';

/** What the page's components hold; each has some of it. */
export interface FlashSaleSlotComponent extends CmsComponent {
  media?: { url?: string };
  mediaForMobile?: { url?: string };
  endDate?: string;
  /** HTML. */
  content?: string;
  title?: string;
  /** Codes with blanks between them. */
  productCodes?: string;
  categoryCodes?: string;
}

const LandingType = { FlashSale: 'FlashSale' } as const;
/** In the order of the page. */
const LandingComponentPosition = {
  FlashSaleMainBanner: 'FlashSaleMainBanner',
  FlashSaleFeaturedProductContent: 'FlashSaleFeaturedProductContent',
  FeaturedFlashSaleProductCarousel: 'FeaturedFlashSaleProductCarousel',
  FlashSaleContentBanner: 'FlashSaleContentBanner',
  FlashSaleProductCarousel: 'FlashSaleProductCarousel',
} as const;
type Position = keyof typeof LandingComponentPosition;

/** The slots of a flash sale's page that the app draws; other pages have none. */
function getContentSlots({ template = '', contentSlots }: CmsPage): readonly CmsSlot[] {
  if (!template.toLowerCase().includes(LandingType.FlashSale.toLowerCase())) return [];
  return Object.values(LandingComponentPosition).flatMap(
    (wanted) => contentSlots?.contentSlot?.find(({ position }) => position === wanted) ?? [],
  );
}

const getContentSlotComponent = (slots: readonly CmsSlot[], wanted: Position) =>
  slots.find(({ position }) => position === wanted)?.components?.component;

export const FlashSaleLandingHelpers = {
  LandingType,
  LandingComponentPosition,
  getContentSlots,
  getContentSlotComponent,
  getComponentData: getContentSlotComponent,
};

/** Those of a component's products that take part in the sale. */
export const codesInSale = ({ productCodes = '' }: FlashSaleSlotComponent, products: readonly string[] = []) =>
  productCodes.split(' ').filter((code) => products.includes(code));
