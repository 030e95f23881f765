import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useAnswer } from '@/components/kit/useAnswer';
import { ask } from '@/store/ask';
import { isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';

/** Makes the member's express cart the current one, as the server has it now. */
export const openExpressCart = () => ask((resolve, reject) => CartActions.getExpressCart({}, () => resolve(), reject));

/**
 * For pages of the express shop that an address can open: the usual cart is the current one then, and what is added would
 * land there. Says whether the express cart has been there. Who leaves the express shop is not brought back.
 */
export function useExpressCart() {
  const isExpress = useSelector(isExpressNow);
  const [isOpen, setOpen] = useState(isExpress);
  if (isExpress && !isOpen) setOpen(true);
  // Before that, the start of the app would put the usual cart in its place.
  const isStarted = useSelector(({ account }: RootState) => account.isAccountInit === true);
  const { state, refresh } = useAnswer({ key: isStarted && !isOpen ? 'cart' : undefined, ask: openExpressCart });
  return { isOpen, hasFailed: state === 'failed', retry: refresh };
}
