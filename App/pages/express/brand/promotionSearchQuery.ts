import type { RouteParams } from '@/navigation/params';

/** These values come from links, which must not add parameters to the search. An "&" within a name stays. */
const withoutParameters = (text = '') => text.split(/&(?=\w+=)/)[0];

/** The search query for a promotion, a category or a brand. */
export function promotionSearchQuery({
  brandCode,
  name,
  value,
  contentType,
  comeFrom = '',
}: NonNullable<RouteParams['ExpressPromotionBrand']>) {
  const code = withoutParameters(value);
  const brand = withoutParameters(name || brandCode);
  if (code && contentType === 'HDEPLPP') return `::allPromotionCodes:${code}`;
  if (code && contentType === 'HDEPLPAC') return `::allCategories:${code}`;
  // In hero banners, the value of any other type of link is not a category.
  if (code && !comeFrom.includes('ExpressHeroBanner')) return `::category:${code}`;
  return brand ? `::productBrandCode:${brand}` : undefined;
}
