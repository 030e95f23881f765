import { useEffect, useEffectEvent, useRef } from 'react';
import { useSelector } from 'react-redux';
import { useNewestProducts, type Show } from '@/components/product/row/useNewestProducts';
import type { Product } from '@/services/product/records';
import { selectDeliveryModeId } from '@/store/cart/selectors';
import type { CustomModuleProps } from './props';

type Host = Pick<CustomModuleProps, 'isFocus' | 'lang'>;

/**
 * Loads when the module's page comes to the front, and again when the cart goes elsewhere, since other products are in
 * stock there, or when the shopper speaks another language.
 */
export function useFocusedLoad({ isFocus = false, lang }: Host, load: () => void) {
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

/** The products of a module without tabs. Until new ones are there the old ones stay. */
export function useFocusedProducts(host: Host, search: (show: Show) => void) {
  const { shown, begin } = useNewestProducts();
  useFocusedLoad(host, () => search(begin(true)));
  return shown.products ?? none;
}
