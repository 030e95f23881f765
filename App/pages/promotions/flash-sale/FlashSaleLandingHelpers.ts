import type { CmsComponent, CmsPage, CmsSlot } from '@/services/product/pageRecords';

/** The fields of the page's components. Each component has only some of them. */
export interface FlashSaleSlotComponent extends CmsComponent {
  media?: { url?: string };
  mediaForMobile?: { url?: string };
  endDate?: string;
  /** HTML. */
  content?: string;
  title?: string;
  /** Codes, separated by spaces. */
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

/** The slots of a flash sale's page that the app supports. Other pages have none. */
function getContentSlots({ template = '', contentSlots }: CmsPage): readonly CmsSlot[] {
  if (!template.toLowerCase().includes(LandingType.FlashSale.toLowerCase())) return [];
  return Object.values(LandingComponentPosition).flatMap(
    (slotPosition) => contentSlots?.contentSlot?.find(({ position }) => position === slotPosition) ?? [],
  );
}

const getContentSlotComponent = (slots: readonly CmsSlot[], slotPosition: Position) =>
  slots.find(({ position }) => position === slotPosition)?.components?.component;

export const FlashSaleLandingHelpers = {
  LandingType,
  LandingComponentPosition,
  getContentSlots,
  getContentSlotComponent,
  getComponentData: getContentSlotComponent,
};

/** The component's products that are in the sale. */
export const codesInSale = ({ productCodes = '' }: FlashSaleSlotComponent, products: readonly string[] = []) =>
  productCodes.split(' ').filter((code) => products.includes(code));
