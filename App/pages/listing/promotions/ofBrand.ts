import type { ProductListingParams } from '@/navigation/params';

/** What a listing is told to show a brand's products. The code keeps each brand's list apart from the others. */
export const ofBrand = (brandCode: string, name = ''): ProductListingParams => ({
  categoryCode: brandCode,
  originalPathValue: `q=${encodeURIComponent(`:bestSeller:productBrandCode:${brandCode}`)}`,
  promotionTitle: name,
});
