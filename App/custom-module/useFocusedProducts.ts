import { useEffect, useEffectEvent, useRef } from 'react';
import { useSelector } from 'react-redux';
import { selectDeliveryModeId } from '@/store/cart/selectors';
import { useNewestProducts, type Show } from './products/useNewestProducts';
import type { CustomModuleProps } from './props';

/**
 * The products of a module without tabs. They are searched when the module's page comes to the front, and again when the
 * cart goes elsewhere or the shopper speaks another language; until the new ones are there the old ones stay.
 */
export function useFocusedProducts(
  { isFocus = false, lang }: Pick<CustomModuleProps, 'isFocus' | 'lang'>,
  search: (show: Show) => void,
) {
  const place = useSelector(selectDeliveryModeId);
  const { shown, begin } = useNewestProducts();
  const last = useRef<{ place?: string; lang: string }>(undefined);
  const look = useEffectEvent(() => {
    if (last.current?.lang === lang && last.current.place === place && place !== '') return;
    last.current = { place, lang };
    search(begin(true));
  });
  useEffect(() => {
    if (isFocus) look();
  }, [isFocus, lang, place]);
  return shown.products ?? none;
}
const none: readonly never[] = [];
