import { webviewUrlHasDomain } from '@/utils/CardImageUrlHelpers';

/** The screen that a search redirects to: a category, a brand, a product, or a web page of the shop. */
export function redirectTarget(redirect: string) {
  const codeAfter = (mark: string) => redirect.split(mark)[1]?.replace(/[?#].*/s, '');
  const categoryCode = codeAfter('/c/');
  const brandCode = codeAfter('/b/');
  const itemCode = codeAfter('/p/');
  if (categoryCode) return { name: 'ProductListing', params: { categoryCode } } as const;
  if (brandCode) return { name: 'PromotionBrand', params: { brandCode } } as const;
  if (itemCode) return { name: 'ProductDetail', params: { itemCode } } as const;
  const page = webviewUrlHasDomain(redirect);
  const value = `${page}${page.includes('?') ? '&' : '?'}appwebview=true&uiel=Mobile`;
  return { name: 'WebviewToCart', params: { url: { url: value, value } } } as const;
}
