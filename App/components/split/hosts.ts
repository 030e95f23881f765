import { NavigationService } from '@/navigation/NavigationService';
import type { ProductDetailParams } from '@/navigation/params';

/** A screen with a list that can show a product beside it. */
export interface SplitHost {
  routeKey: string;
  canSplit: () => boolean;
  select: (params: ProductDetailParams) => void;
}

const hosts = new Set<SplitHost>();

export function registerSplitHost(host: SplitHost) {
  hosts.add(host);
  return () => void hosts.delete(host);
}

/** Shows a product beside the list of the focused screen. Returns whether there was room for it. */
export function selectPdpInPlace(params?: ProductDetailParams) {
  const { navigationRef } = NavigationService;
  if (!params?.itemCode || !navigationRef.isReady()) return false;
  const key = navigationRef.getCurrentRoute()?.key;
  const host = [...hosts].find(({ routeKey, canSplit }) => routeKey === key && canSplit());
  host?.select(params);
  return host !== undefined;
}
