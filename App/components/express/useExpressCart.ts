import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import AppStore from '@/store/AppStore';
import { isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';

/**
 * For express pages that an address can open: makes the member's express cart the current one when they open. Until it is,
 * they have nothing to show. Once the shopper leaves express shopping it is not asked for again.
 */
export function useExpressCart() {
  const isOpen = useSelector(isExpressNow);
  const [hasFailed, setHasFailed] = useState(false);
  const open = useCallback(() => {
    setHasFailed(false);
    AppStore.dispatch(CartActions.getExpressCart({}, undefined, () => setHasFailed(true)));
  }, []);
  useEffect(() => {
    if (!isExpressNow(AppStore.getState())) open();
  }, [open]);
  return { isOpen, hasFailed, open };
}
