import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { shallowEqual, useSelector } from 'react-redux';
import { productEvents } from '@/analytics/events/productEvents';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { validateDeliveryAddress } from '@/components/express/serviceChecks';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { CheckoutParams } from '@/navigation/params';
import { CartApi } from '@/services/cart/CartApi';
import type { Address } from '@/services/account/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { ask } from '@/store/ask';
import VopActions from '@/store/bank-offers/slice';
import { userId } from '@/store/base/slice';
import { appliedPromotion, currentCartId, isExpressNow } from '@/store/cart/selectors';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import CartActions from '@/store/cart/slice';
import CustomModuleActions from '@/store/home/slice';
import { restoreTimeslot } from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { isCC, isHD } from '@/utils/cart/modes';
import { applyBestPromotion } from './payment/applyBestPromotion';

const SCREEN = { screen_class: 'checkout', screen_name: 'checkout', content_group: 'checkout' };

/** How long (ms) the checkout waits for the member's addresses. */
const PATIENCE = 3000;
const loadAddresses = () =>
  ask<readonly Address[]>((resolve) => {
    setTimeout(() => resolve([]), PATIENCE);
    return AccountActions.getAddressList({}, resolve);
  });

/** Without an address of its own the bill goes where the shopper's goods mostly go. */
async function chooseBillingAddress() {
  const known = AppStore.getState().account.addressList;
  const loading = known ?? loadAddresses();
  // After a reload the cart is not there yet.
  if (!currentCartId(AppStore.getState())) await ask((onFinally) => CartActions.getLatestCart({ onFinally }));
  if (AppStore.getState().cart.currentCart.paymentAddress) return;
  const usual = (await loading).find(({ isDefaultShippingAddress }) => isDefaultShippingAddress);
  const state = AppStore.getState();
  const cartId = currentCartId(state);
  if (!usual || !cartId) return;
  try {
    await CartApi.setBillingAddress({ userId: userId(state), cart_id: cartId, address_id: usual.id });
    AppStore.dispatch(CartActions.setBillingAddress(usual));
  } catch {
    // The address can still be chosen on the page.
  }
}

const codeInForce = (state: RootState) => appliedPromotion(state)?.[0]?.voucherCode;

/** Whether the ways to pay are there, with their names. Without them there is no way on. */
const isPayableNow = ({ cart }: RootState) => Boolean(cart.paymentModeList?.length && cart.paymentMethodList.length);

interface Visit extends Partial<CheckoutParams> {
  /** The cart that is to be ordered is not there yet. */
  isWaiting?: boolean;
}

/** Loads what the checkout shows, once for each visit and language. A load that has failed can be tried again. */
export function useCheckoutInit({ comeFrom, isAdditional = false, isWaiting = false }: Visit) {
  const { lang, isLoading } = useSelector(
    ({ base, cart }: RootState) => ({ lang: base.session?.lang, isLoading: cart.loadCheckoutApi === true }),
    shallowEqual,
  );
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');
  const origin = useRef(comeFrom);
  const promotion = useRef<Promise<boolean>>(undefined);
  /** The promotion that the shop has chosen, until the shopper takes another one. */
  const [autoApplied, setAutoApplied] = useState<string>();
  const inForce = useSelector(codeInForce);
  if (autoApplied && autoApplied !== inForce) setAutoApplied(undefined);

  // A change of language forgets the chosen time.
  const chosen = useSelector(({ cart }: RootState) =>
    cart.isSelectedTimeSlot && 'id' in cart.currentDeliveryTimeSlot ? cart.currentDeliveryTimeSlot : undefined,
  );
  const lastChosen = useRef(chosen);
  useEffect(() => {
    if (chosen) lastChosen.current = chosen;
  }, [chosen]);

  /** The page shows at once what the order costs with it. */
  async function showPromotion() {
    if (!(await promotion.current)) return;
    promotion.current = undefined;
    await refreshCart();
    setAutoApplied(codeInForce(AppStore.getState()));
  }
  /** All answers are there, and are being put in place. */
  const isLoaded = useRef(false);
  const afterInit = () => {
    isLoaded.current = true;
    const { dispatch, getState } = AppStore;
    dispatch(VopActions.checkCustomerGroups({ comeFrom: 'home' }));
    const { currentCart } = getState().cart;
    const { deliveryAddress: recipient } = currentCart;
    if (isCC(currentCart) && (origin.current === 'cart' || !recipient?.mobileNumber))
      dispatch(AccountActions.setPreferenceDeliveryAddress());
    // After a reload only the cart knows who collects it.
    else if (isCC(currentCart) && recipient && !getState().account.CNCRecipientInfo)
      dispatch(AccountActions.setCNCRecipientInfo(recipient));
    origin.current = undefined;
    if (getState().cart.isPaymentError) dispatch(CartActions.setPaymentError());
    FAEventLogger.sendScreenViewEvent(SCREEN, false);
    productEvents().didBeginToCheckoutWithProducts(getState().cart.currentCart);
    if (isExpressNow(getState()) && getState().cart.currentCart.deliveryAddress?.id) void validateDeliveryAddress();
    const choosesTime = isHD(getState().cart.currentCart) && !isAdditional;
    void Promise.all([choosesTime && restoreTimeslot(lastChosen.current), showPromotion()]).then(() =>
      setState('ready'),
    );
  };
  const executeCheckoutInit = (isInForce = false) => {
    isLoaded.current = false;
    AppStore.dispatch(CartActions.getCheckoutInit(true, afterInit, isInForce));
  };

  const checkoutInit = useEffectEvent(() => {
    const { cart, customModuleStore } = AppStore.getState();
    // What is read before the order is placed.
    if (!customModuleStore.tncAgreement) AppStore.dispatch(CustomModuleActions.getTnc({ lang: lang ?? '' }));
    AppStore.dispatch(CartActions.getCheckoutTnc());
    // In this layout the cart page has loaded the times, unless something has emptied them since.
    if (FeatureFlags.enableCCSLayout() && !cart.timeslotList) AppStore.dispatch(CartActions.getTimeslotList());
    // Coming back from one of the checkout's own screens changes nothing, so nothing is loaded again.
    const isKnown = isPayableNow(AppStore.getState()) && cart.currentCart.entries !== undefined;
    if (origin.current !== 'cart' && isKnown && !isAdditional) {
      setState('ready');
      return;
    }
    setState('loading');
    if (isAdditional) {
      executeCheckoutInit();
      return;
    }
    if (origin.current === 'cart') promotion.current = applyBestPromotion();
    // The cart page has had the cart checked.
    void chooseBillingAddress().then(() => executeCheckoutInit(origin.current === 'cart'));
  });
  useEffect(() => {
    if (!isWaiting) checkoutInit();
  }, [lang, isWaiting]);

  const wasLoading = useRef(false);
  useEffect(() => {
    if (wasLoading.current && !isLoading && !isLoaded.current) setState((now) => (now === 'loading' ? 'failed' : now));
    wasLoading.current = isLoading;
  }, [isLoading]);
  const retry = () => {
    setState('loading');
    executeCheckoutInit();
  };
  const isPayable = useSelector(isPayableNow);
  return {
    state: state === 'ready' && !isLoading && !isPayable ? ('failed' as const) : state,
    retry,
    isShowAutoAppliedCoupon: autoApplied !== undefined,
  };
}
