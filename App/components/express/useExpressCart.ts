import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { useAnswer } from '@/components/kit/useAnswer';
import { Loading } from '@/components/loading/Loading';
import AppStore from '@/store/AppStore';
import { isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import type { RootState } from '@/store/reducers';

/** Makes the member's express cart the current one, as the server has it now. */
export const openExpressCart = () =>
  dispatchAsync((resolve, reject) => CartActions.getExpressCart({}, () => resolve(), reject));

/**
 * Covers the app until the express cart is current again: products added meanwhile would land in the other. False if
 * it is not available, though it is still wanted.
 */
export async function bringExpressCartBack(isWanted: () => boolean) {
  const uncover = Loading.hold();
  try {
    // An answer that was asked for before the other cart came is not taken.
    for (let tries = 0; tries < 3; tries += 1) {
      const isBack = await openExpressCart().then(
        () => true,
        () => false,
      );
      if (isBack || !isWanted()) return true;
    }
    return false;
  } finally {
    uncover();
  }
}

/** For pages that need the express cart. A page that a link opened above may have switched to another cart. */
export function useExpressCartAgain(hadIt: boolean, onFailure: () => void) {
  const { isFocused } = useNavigation();
  const isInFront = useIsFocused();
  const look = useEffectEvent(async () => {
    if (hadIt && !isExpressNow(AppStore.getState()) && !(await bringExpressCartBack(isFocused))) onFailure();
  });
  useEffect(() => {
    if (isInFront) void look();
  }, [isInFront]);
}

/**
 * For pages of the express shop that an address can open: the usual cart is the current one then, and what is added would
 * land there. Says whether the express cart has been there. A shopper who leaves the express shop is not brought back.
 */
export function useExpressCart() {
  const isExpress = useSelector(isExpressNow);
  const [isOpen, setOpen] = useState(isExpress);
  if (isExpress && !isOpen) setOpen(true);
  useExpressCartAgain(isOpen, () => setOpen(false));
  // Before that, the start of the app would put the usual cart in its place.
  const isStarted = useSelector(({ account }: RootState) => account.isAccountInit === true);
  const { state, refresh } = useAnswer({ key: isStarted && !isOpen ? 'cart' : undefined, ask: openExpressCart });
  return { isOpen, hasFailed: state === 'failed', retry: refresh };
}
