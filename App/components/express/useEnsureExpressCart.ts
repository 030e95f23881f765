import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { useAnswer } from '@/components/kit/useAnswer';
import { Loading } from '@/components/loading/Loading';
import AppStore from '@/store/AppStore';
import { isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { matchCartToShop } from '@/store/express/switchToExpressCart';
import type { RootState } from '@/store/reducers';

/** Loads the member's express cart, and makes it the current one. */
export async function openExpressCart() {
  await dispatchAsync((resolve, reject) => CartActions.getExpressCart({}, () => resolve(), reject));
  // The shopper may have left the express shop meanwhile.
  matchCartToShop();
}

/**
 * Shows the loading overlay until the express cart is current again, because products would be added to the other one.
 * Returns false if it is still wanted, but not available.
 */
export async function restoreExpressCart(isWanted: () => boolean) {
  const hideLoading = Loading.hold();
  try {
    // Retries, because a response is ignored if another cart has arrived since the request.
    for (let tries = 0; tries < 3; tries += 1) {
      const isBack = await openExpressCart().then(
        () => true,
        () => false,
      );
      if (isBack || !isWanted()) return true;
    }
    return false;
  } finally {
    hideLoading();
  }
}

/** For pages that need the express cart. A page that a link opened above them may have switched to another cart. */
export function useRestoreExpressCart(hadExpressCart: boolean, onFailure: () => void) {
  const { isFocused } = useNavigation();
  const isInFront = useIsFocused();
  const restoreCart = useEffectEvent(async () => {
    if (hadExpressCart && !isExpressNow(AppStore.getState()) && !(await restoreExpressCart(isFocused))) onFailure();
  });
  useEffect(() => {
    if (isInFront) void restoreCart();
  }, [isInFront]);
}

/**
 * Loads the express cart for express pages that a URL can open directly: otherwise, products would be added to the
 * usual cart. `isOpen` stays true when the shopper leaves the express shop, so that they are not brought back.
 */
export function useEnsureExpressCart() {
  const isExpress = useSelector(isExpressNow);
  const [isOpen, setOpen] = useState(isExpress);
  if (isExpress && !isOpen) setOpen(true);
  useRestoreExpressCart(isOpen, () => setOpen(false));
  // A link on a page of the usual shop may have opened this one.
  useEffect(() => matchCartToShop, []);
  // Until the app has started, its start would replace the express cart with the usual one.
  const isStarted = useSelector(({ account }: RootState) => account.isAccountInit === true);
  const { state, refresh } = useAnswer({ key: isStarted && !isOpen ? 'cart' : undefined, request: openExpressCart });
  return { isOpen, hasFailed: state === 'failed', retry: refresh };
}
