import { useEffect, useEffectEvent, useRef } from 'react';
import { useSelector } from 'react-redux';
import { useLatestLoad, type ShowProducts } from '@/components/product/row/useLatestLoad';
import type { Product } from '@/services/product/records';
import { selectDeliveryModeId } from '@/store/cart/selectors';
import type { CustomModuleProps } from './props';

type Host = Pick<CustomModuleProps, 'isFocus' | 'lang'>;

/**
 * Loads when the module's page is focused, and again when the delivery place changes, because other products are in
 * stock there, or when the language changes.
 */
export function useLoadOnFocus({ isFocus = false, lang }: Host, load: () => void) {
  const place = useSelector(selectDeliveryModeId);
  const last = useRef<{ place?: string; lang: string }>(undefined);
  const look = useEffectEvent(() => {
    if (last.current?.lang === lang && last.current.place === place && place !== '') return;
    last.current = { place, lang };
    load();
  });
  useEffect(() => {
    if (isFocus) look();
  }, [isFocus, lang, place]);
}

const none: readonly Product[] = [];

/** The products of a module without tabs. The old ones stay until new ones have loaded. */
export function useProductsOnFocus(host: Host, search: (show: ShowProducts) => void) {
  const { shown, begin } = useLatestLoad();
  useLoadOnFocus(host, () => search(begin(true)));
  return shown.products ?? none;
}
