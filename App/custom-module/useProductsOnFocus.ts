import { useEffect, useEffectEvent, useRef } from 'react';
import { useSelector } from 'react-redux';
import { useLatestLoad, type ShowProducts } from '@/components/product/row/useLatestLoad';
import { selectDeliveryModeId } from '@/store/cart/selectors';
import type { CustomModuleProps } from './props';

type Host = Pick<CustomModuleProps, 'isFocus' | 'lang'>;

/**
 * Loads when the module's page is focused, and again when the delivery place changes, because other products are in
 * stock there, or when the language changes. After a failure, it loads again on the next visit.
 */
export function useLoadOnFocus({ isFocus = false, lang }: Host, load: (onFailure: () => void) => void) {
  const deliveryModeId = useSelector(selectDeliveryModeId);
  const lastRequest = useRef<{ place?: string; lang: string }>(undefined);
  const loadIfOutdated = useEffectEvent(() => {
    if (lastRequest.current?.lang === lang && lastRequest.current.place === deliveryModeId && deliveryModeId !== '')
      return;
    lastRequest.current = { place: deliveryModeId, lang };
    load(() => {
      lastRequest.current = undefined;
    });
  });
  useEffect(() => {
    if (isFocus) loadIfOutdated();
  }, [isFocus, lang, deliveryModeId]);
}

/** The products of a module without tabs. The old ones stay until new ones have loaded. */
export function useProductsOnFocus(host: Host, search: (show: ShowProducts, onFailure: () => void) => void) {
  const { shown, startLoad } = useLatestLoad();
  useLoadOnFocus(host, (onFailure) => search(startLoad(true), onFailure));
  return shown;
}
