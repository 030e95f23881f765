import { useEffect, useEffectEvent, useRef } from 'react';
import { useSelector } from 'react-redux';
import { useLatestLoad, type ShowProducts } from '@/components/product/row/useLatestLoad';
import { useIsOffline } from '@/store/base/useIsOffline';
import { selectDeliveryModeId } from '@/store/cart/selectors';
import type { CustomModuleProps } from './props';

type Host = Pick<CustomModuleProps, 'isFocus' | 'lang' | 'goodsNeedUpdateKey'>;

/**
 * Loads when the module's page is focused, and again when the delivery place changes, because other products are in
 * stock there, or when the language or the prices change. After a failure, it loads again on the next visit, or once the
 * connection is back.
 */
export function useLoadOnFocus(
  { isFocus = false, lang, goodsNeedUpdateKey }: Host,
  load: (onFailure: () => void) => void,
) {
  const isOffline = useIsOffline();
  const deliveryModeId = useSelector(selectDeliveryModeId);
  const lastRequest = useRef<string>(undefined);
  const loadIfOutdated = useEffectEvent(() => {
    const request = [deliveryModeId, lang, goodsNeedUpdateKey].join(' ');
    if (lastRequest.current === request && deliveryModeId !== '') return;
    lastRequest.current = request;
    load(() => {
      lastRequest.current = undefined;
    });
  });
  useEffect(() => {
    if (isFocus) loadIfOutdated();
  }, [isFocus, isOffline, lang, deliveryModeId, goodsNeedUpdateKey]);
}

/** The products of a module without tabs. The old ones stay until new ones have loaded. */
export function useProductsOnFocus(host: Host, search: (show: ShowProducts, onFailure: () => void) => void) {
  const { shown, startLoad } = useLatestLoad();
  useLoadOnFocus(host, (onFailure) => search(startLoad(true), onFailure));
  return shown;
}
