import type { ProductDetailParams } from '@/navigation/params';

interface Route {
  key: string;
  name: string;
  params?: object;
}

/** The product page on top of the list, if it can move beside the list now. */
export function onWindowWidened(routes: readonly Route[], routeKey: string, routeName: string) {
  const page = routes[routes.findIndex(({ key }) => key === routeKey) + 1];
  const isInFront = page !== undefined && page === routes.at(-1);
  if (!isInFront || page.name !== routeName) return undefined;
  const selectParams = page.params as ProductDetailParams | undefined;
  return selectParams?.itemCode ? { selectParams, popRouteKey: page.key } : undefined;
}

/** The product beside the list, if its page has to open on top of the list now. */
export const onWindowNarrowed = (selection: ProductDetailParams | undefined, isFocused: boolean) =>
  isFocused ? selection : undefined;
