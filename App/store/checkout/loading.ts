import { all, call, delay, put, select, spawn, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { FeatureFlags } from '@/config/FeatureFlags';
import { reportError } from '@/platform/errors';
import { CartApi } from '@/services/cart/CartApi';
import type { CheckoutPageInfo } from '@/services/cart/records';
import { CheckoutPaymentApi } from '@/services/payment/CheckoutPaymentApi';
import { getCreditCardList } from '../account/cards';
import AccountActions from '../account/slice';
import { ignoringErrors } from '../base/ignoringErrors';
import { reloadCart } from '../cart/loading/refresh';
import { currentCartId } from '../cart/selectors';
import CartActions from '../cart/slice';
import VipActions from '../coupons/slice';
import { getTimeslotList } from '../delivery/timeslots';
import { runWithCallbacks } from '../outcomes';
import { getPaymentMethodList, getPaymentModes } from '../payment/choosing/methods';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import { getBankOffer } from './offers/sagas';
import CheckoutActions from './slice';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

/** Loads everything that depends on the cart. */
function* loadForCart() {
  const { timeslotList } = yield* select(({ cart }: RootState) => cart);
  // In this layout the cart page loads the timeslots, but after a reload the shopper has not been there.
  const hasTimes = FeatureFlags.enableCCSLayout() && timeslotList?.length;
  yield* all([call(getPaymentModes), call(getBankOffer, {}), ...(hasTimes ? [] : [call(getTimeslotList, {})])]);
}

function* loadAll(isInForce = false): SagaGenerator<void> {
  // This content is in the middle of the page, which must not shift once the rest has loaded.
  yield* put(CheckoutActions.getPlasticBottleRecycleContent());
  // Nothing is requested for a cart that may no longer exist, because every refusal would show the shopper a message.
  const checkedCartId = isInForce ? yield* select(currentCartId) : undefined;
  let failure: unknown;
  const loadCart = function* () {
    try {
      yield* reloadCart();
      yield* put(CartActions.setCheckoutEssentialLoadingApi(false));
    } catch (error) {
      // An error thrown here would stop the other requests.
      failure = error;
    }
  };
  const { paymentMethodList } = yield* select(({ cart }: RootState) => cart);
  yield* all([
    call(loadCart),
    // If the names are known from the last visit, the checkout must not wait for them.
    paymentMethodList.length ? spawn(getPaymentMethodList) : call(getPaymentMethodList),
    call(getCreditCardList),
    ...(checkedCartId ? [call(loadForCart)] : []),
  ]);
  if (failure) throw failure;
  if (!checkedCartId || (yield* select(currentCartId)) !== checkedCartId) yield* loadForCart();
  const { ecouponEVoucherConfig } = yield* select(({ base }: RootState) => base);
  const excludeBUCode = ecouponEVoucherConfig?.excludeBuCode;
  yield* put(CartActions.getDeliveryMode());
  yield* put(AccountActions.getMemberPointBalance());
  yield* put(VipActions.getCouponVoucherList({ validationUsage: 'CHECKOUT', excludeBUCode, isSkip3DotLoading: true }));
}

/** Loads everything that the checkout shows. */
export function* getCheckoutInit({ onSuccess, isInForce }: Partial<Action<'getCheckoutInit'>> = {}) {
  yield* put(CartActions.setCheckoutLoadingApi(true));
  yield* put(CartActions.setCheckoutEssentialLoadingApi(true));
  try {
    yield* runWithCallbacks({ onSuccess }, loadAll(isInForce));
  } finally {
    Loading.hidden();
    yield* put(CartActions.setCheckoutEssentialLoadingApi(false));
    yield* put(CartActions.setCheckoutLoadingApi(false));
  }
}

/** Pause (ms) before a pick-up timeslot is stored: its store may not have been selected everywhere yet. */
const STORAGE_DELAY = 500;

/** Adopts the cart's timeslot, or records that the store has none. */
const takeTimeslot = ignoringErrors(function* ({ selectedTimeslot, selfPickTimeslotsErrorCode }: CheckoutPageInfo) {
  const { base, cart } = yield* select((root: RootState) => root);
  const { isCC, isHD, isClickCollect } = base.session ?? {};
  const collectsAtStore = Boolean(isCC && isClickCollect);
  if (isCC) {
    const record = { ccSelectTimeslot: !collectsAtStore, ccNoValidTime: false, isSelfPickTimeslotsAvailable: false };
    if (collectsAtStore) {
      yield* delay(STORAGE_DELAY);
      record.isSelfPickTimeslotsAvailable = !selfPickTimeslotsErrorCode;
      record.ccNoValidTime = !record.isSelfPickTimeslotsAvailable;
    }
    yield* put(
      CartActions.updateClickCollectTimeslot({
        ...record,
        ...(record.isSelfPickTimeslotsAvailable &&
          selectedTimeslot && {
            formattedPickupTime: selectedTimeslot.formattedQuotaDate,
            pickUpDate: selectedTimeslot.quotaDate?.slice(0, 10),
            pickUpTimeslot: selectedTimeslot.name,
          }),
      }),
    );
  }
  if ((isHD || (isCC && !collectsAtStore)) && (selectedTimeslot || cart.deliveryAddress))
    yield* put(CartActions.setDefaultDeliveryTimeslotSuccess(selectedTimeslot));
});

interface PageRequest {
  params?: string | { params?: unknown; shouldToCheckout?: boolean };
  comeFrom?: string;
  onSuccess?: (info: CheckoutPageInfo) => void;
  onFail?: () => void;
}

/** Loads the cart's totals with all offers. The last change decides which loading state is shown. */
export function* getCheckoutPageInfo({ params, comeFrom, onSuccess, onFail }: PageRequest = {}) {
  const options = typeof params === 'object' ? params : { params };
  const change = options.params ?? comeFrom;
  const { base, cart } = yield* select((root: RootState) => root);
  const isAddress = change === 'deliveryAddress';
  const isCouponList = base.routeName === 'EcouponList';
  if (isAddress && base.routeName !== 'Cart' && !isCouponList) Loading.show(true, true);
  else if (!cart.loadCheckoutApi && !isCouponList && change !== 'voucher')
    yield* put(CartActions.setCheckoutLoadingApi(true));
  if (!options.shouldToCheckout && !isAddress && !isCouponList) yield* put(CartActions.setCartLoadingApi(true));

  let info: CheckoutPageInfo | undefined;
  try {
    info = yield* call(() => CartApi.getCheckoutPageInfo(options));
    if (Object.keys(info).length) {
      // Setting it on the cart would turn a pick-up into a home delivery.
      yield* put(CartActions.keepDeliveryAddress(info.deliveryAddress));
      yield* put(CartActions.setBillingAddress(info.billingAddress));
      yield* put(CartActions.getCheckoutPageInfoSuccess(info));
      yield* takeTimeslot(info);
    } else {
      info = undefined;
      yield* put(CartActions.getCheckoutPageInfoFailure());
    }
  } catch (error) {
    if (error instanceof Error) reportError(error, 'checkout');
    info = undefined;
  } finally {
    yield* put(CartActions.setCartLoadingApi(false));
    yield* put(CartActions.setCheckoutLoadingApi(false));
    Loading.hidden();
  }
  if (info) onSuccess?.(info);
  else onFail?.();
}

const getCheckoutTnc = ignoringErrors(function* () {
  const { data } = yield* call(CartApi.getCheckoutTnc);
  if (data) yield* put(CartActions.getCheckoutTncSuccess(data));
});

function* resetCart() {
  yield* put(CartActions.resetCartInfo());
  yield* put(CartActions.getCartMini());
}

const RECYCLING = ['PlasticBottleRecycleRemarkBanner', 'PlasticBottleRecycleEstampBanner'];
/** Each component keeps its position in the list, even if the other one is missing. */
const getPlasticBottleRecycleContent = ignoringErrors(function* () {
  const { contentSlots } = yield* call(CheckoutPaymentApi.getPlasticBottleRecycleContent);
  if (!contentSlots) return;
  const components = RECYCLING.map(
    (wanted) => contentSlots.contentSlot?.find(({ position }) => position === wanted)?.components?.component?.[0],
  );
  yield* put(CheckoutActions.getPlasticBottleRecycleContentSuccess(components));
});

export const workers = {
  getCheckoutInit,
  getCheckoutPageInfo,
  getCheckoutTnc,
  getPlasticBottleRecycleContent,
  resetCart,
} satisfies Workers<typeof CartActions & typeof CheckoutActions>;
