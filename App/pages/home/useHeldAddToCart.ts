import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Loading } from '@/components/loading/Loading';
import { FeatureFlags } from '@/config/FeatureFlags';
import { reportError } from '@/platform/errors';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { HeldItem } from '@/store/cart/linesSlice';
import { onAddToCart } from '@/store/cart/adding/onAddToCart';
import CartActions from '@/store/cart/slice';

const { dispatch, getState } = AppStore;

export interface HomeParams {
  /** The page label of a tab to show. */
  code?: string;
  /** Set while a product waits to be added after the login. */
  addToCart?: unknown;
  /** Adds it, where the login has merged two carts. */
  onAddToCart?: (
    item: Pick<HeldItem, 'itemCode' | 'quantity' | 'facebookEventPrice'> & { onFinish: () => void },
  ) => void;
}

/** The login needs a moment (ms) to find the member's cart. */
const PAUSE = 1500;

function add({ itemCode = '', ...item }: HeldItem) {
  onAddToCart({
    itemCache: { ...item, itemCode },
    addToCartLoading: () => void dispatch(CartActions.addToCartLoading()),
    addToCartSuccess: (added) => void dispatch(CartActions.addToCartSuccess(added)),
    getCartMini: (options) => void dispatch(CartActions.getCartMini(options)),
    addToCartFailure: (failure) => void dispatch(CartActions.addToCartFailure(failure)),
    setShowModalFalse: () => void dispatch(BaseActions.setShowModal(false)),
    setAppUpdatedTrue: () => void dispatch(BaseActions.setAppUpdated(true)),
    clearItemCache: () => void dispatch(CartActions.setAddItemCache({})),
    setAddToCartCounter: (isRunning) => void dispatch(CartActions.setAddToCartCounter(isRunning)),
  }).catch((error: unknown) => reportError(error, 'add after login'));
}

/** Adds what a guest wanted to add, once they have come back from the login. */
export function useHeldAddToCart() {
  const navigation = useNavigation();
  const params = (useRoute().params ?? {}) as HomeParams;
  const addHeld = useEffectEvent(() => {
    const { cart, base } = getState();
    const { itemCode, quantity, facebookEventPrice } = cart.itemCache;
    if (!itemCode) return;
    const merged = FeatureFlags.enableMergeCart() ? params.onAddToCart : undefined;
    if (merged) merged({ itemCode, quantity, facebookEventPrice, onFinish: Loading.hidden });
    else add(cart.itemCache);
    navigation.setParams({ addToCart: null } as never);
    if (!base.isLogin) dispatch(BaseActions.setThirdtyModalCounter(true));
  });

  const isWaiting = Boolean(params.addToCart);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(() => addHeld(), PAUSE);
    return () => clearTimeout(timer);
  }, [isWaiting]);
}
