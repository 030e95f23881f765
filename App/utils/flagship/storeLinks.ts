// These functions find the store and category in a URL of the web shop. Each takes the path split at "/": "/lf/S1/C1"
// is ["", "lf", "S1", "C1"].
type Segments = readonly string[];

const CENTER = 'lsc';

export function getFlagshipStoreCodeFromDeepLink(path: Segments) {
  if (path.length < 3) return undefined;
  return path.length > 3 && path.includes('about') ? path[3] : path[2];
}
export const getFlagshipStoreCategoryCodeFromDeepLink = (path: Segments) =>
  path.includes('about') ? undefined : path[3];

export function getSellerCenterStoreCodeFromDeepLink(path: Segments) {
  const centerIndex = path.indexOf(CENTER);
  if (centerIndex < 0) return path[1];
  if (path.length < 3) return undefined;
  const namesMore =
    path.at(-1) === '1' || path.at(-2) === 'products' || path.includes('categories') || path.includes('about');
  return namesMore ? path[centerIndex + 1] : path.at(-1);
}
export function getSellerCenterCategoryCodeFromDeepLink(path: Segments) {
  if (!path.includes(CENTER)) return path[3];
  return path.length > 5 ? path[5] : path[4];
}
