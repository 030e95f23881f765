import type { ProductListingParams } from '@/navigation/params';

/** The parameters for a listing of a brand's products. `categoryCode` keeps the lists of different brands apart. */
export const brandListingParams = (brandCode: string, name = ''): ProductListingParams => ({
  categoryCode: brandCode,
  originalPathValue: `q=${encodeURIComponent(`:bestSeller:productBrandCode:${brandCode}`)}`,
  promotionTitle: name,
});
