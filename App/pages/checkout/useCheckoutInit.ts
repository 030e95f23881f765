import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { shallowEqual, useSelector } from 'react-redux';
import { productEvents } from '@/analytics/attribution/productEvents';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { CheckoutParams } from '@/navigation/params';
import { CartApi } from '@/services/cart/CartApi';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import { userId } from '@/store/base/slice';
import { currentCartId } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import CustomModuleActions from '@/store/home/slice';
import type { RootState } from '@/store/reducers';

const SCREEN = { screen_class: 'checkout', screen_name: 'checkout', content_group: 'checkout' };

/** Without an address of its own the bill goes where the shopper's goods mostly go. */
async function chooseBillingAddress() {
  const state = AppStore.getState();
  const usual = state.account.addressList?.find(({ isDefaultShippingAddress }) => isDefaultShippingAddress);
  const cartId = currentCartId(state);
  if (!usual || !cartId || state.cart.currentCart.paymentAddress) return;
  try {
    await CartApi.setBillingAddress({ userId: userId(state), cart_id: cartId, address_id: usual.id });
    AppStore.dispatch(CartActions.setBillingAddress(usual));
  } catch {
    // It can still be chosen on the page.
  }
}

/** Loads what the checkout shows, once for each visit and language. A load that has failed can be tried again. */
export function useCheckoutInit({ comeFrom, isAdditional = false }: Partial<CheckoutParams>) {
  const { lang, isLoading } = useSelector(
    ({ base, cart }: RootState) => ({ lang: base.session?.lang, isLoading: cart.loadCheckoutApi === true }),
    shallowEqual,
  );
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');
  const origin = useRef(comeFrom);

  const afterInit = () => {
    const { dispatch, getState } = AppStore;
    dispatch(VopActions.checkCustomerGroups({ comeFrom: 'home' }));
    origin.current = undefined;
    if (getState().cart.isPaymentError) dispatch(CartActions.setPaymentError());
    FAEventLogger.sendScreenViewEvent(SCREEN, false);
    productEvents().didBeginToCheckoutWithProducts(getState().cart.currentCart);
    setState('ready');
  };
  const executeCheckoutInit = () => AppStore.dispatch(CartActions.getCheckoutInit(true, afterInit));

  const checkoutInit = useEffectEvent(() => {
    const { account, cart, customModuleStore } = AppStore.getState();
    if (!account.addressList) AppStore.dispatch(AccountActions.getAddressList());
    // What is read before the order is placed.
    if (!customModuleStore.tncAgreement) AppStore.dispatch(CustomModuleActions.getTnc({ lang: lang ?? '' }));
    AppStore.dispatch(CartActions.getCheckoutTnc());
    // Whoever comes back from a part of the checkout finds it as it was.
    const isLoaded = Boolean(cart.paymentModeList?.length && cart.currentCart.entries);
    if (origin.current !== 'cart' && isLoaded && !isAdditional) {
      setState('ready');
      return;
    }
    if (isAdditional) executeCheckoutInit();
    else void chooseBillingAddress().then(executeCheckoutInit);
  });
  useEffect(() => checkoutInit(), [lang]);

  const wasLoading = useRef(false);
  useEffect(() => {
    if (wasLoading.current && !isLoading) setState((now) => (now === 'loading' ? 'failed' : now));
    wasLoading.current = isLoading;
  }, [isLoading]);
  const retry = () => {
    setState('loading');
    executeCheckoutInit();
  };
  return { state, retry };
}
