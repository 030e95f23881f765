import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { showCenteredToast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { reportError } from '@/platform/errors';
import { CartApi } from '@/services/cart/CartApi';
import type { AppliedVoucher } from '@/services/cart/records';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { CART_IS_GONE, getHybrisErrorCode, isRefusal, isHandledGlobally } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { createReloadProofMap } from '@/utils/createReloadProofMap';
import AppStore from '../../AppStore';
import { refreshCart } from '../../cart/loading/refreshCart';
import type { VoucherCode } from '../../cart/offersSlice';
import { appliedPromotion, currentCartKey, isPromotionOrCoupon } from '../../cart/selectors';
import { toUserFacingError } from '../../outcomes';

/** Promotion codes, coupons and e-vouchers to apply to the cart, and those to remove from it. */
interface Change {
  add?: readonly AppliedVoucher[];
  remove?: readonly VoucherCode[];
}
/** Why codes could not be changed as requested. */
export interface Refused {
  failure: ApiError;
  /** The text shown to the shopper. */
  message: string;
  /** Whether the cart was ordered, or its member logged out, before the change failed. */
  isTooLate: boolean;
}

const cart = () => AppStore.getState().cart.currentCart;
const cartId = () => currentCartKey(AppStore.getState()).id;
const isSame = ({ voucherCode = '' }: VoucherCode, { voucherCode: own, code }: AppliedVoucher) =>
  [own, code].some((name) => name?.toUpperCase() === voucherCode.toUpperCase());
const isApplied = (code: VoucherCode) =>
  cart().appliedVoucherDetails?.some((applied) => isSame(code, applied)) ?? false;

/** The carts, by their code, whose promotion the shopper has removed without choosing another. */
export const cartsWithoutPromotion = createReloadProofMap<true>('cartsWithoutPromotion');

/** Sends the changes one at a time, and stops at the first failure. Removals come first, to make room. */
async function sendChange({ add = [], remove = [] }: Change) {
  if (!cartId()) await refreshCart();
  const { user, id } = currentCartKey(AppStore.getState());
  if (!id) throw { message: '' } satisfies ApiError;
  if (!add.length && remove.some(isPromotionOrCoupon)) cartsWithoutPromotion.set(cart().code ?? '', true);
  for (const { type, voucherCode = '', voucherSourceType } of remove)
    await (type === 'COUPON'
      ? CartApi.removeCouponCode(user, id, voucherCode)
      : CartApi.removeVoucherCode(user, id, voucherCode, voucherSourceType));
  for (const { type, voucherCode = '', voucherSourceType } of add)
    await (type === 'COUPON'
      ? CartApi.addPromotionCode(user, id, voucherCode)
      : CartApi.addVoucherCode(user, id, voucherCode, voucherSourceType));
  if (add.some(isPromotionOrCoupon)) cartsWithoutPromotion.delete(cart().code ?? '');
}

const nameOf = ({ assignedToCustomer, voucherCode = '', name }: AppliedVoucher) =>
  (assignedToCustomer !== false && name) || voucherCode;
/** Shows a message if a promotion has replaced others: an order has only one, and the last one sent applies. */
function showReplaced(previousPromotions: readonly AppliedVoucher[], { add = [], remove = [] }: Change) {
  const now = appliedPromotion(AppStore.getState()) ?? [];
  const replacement = now.find((one) => !previousPromotions.some((other) => isSame(one, other)));
  const appliedCodes = [...previousPromotions, ...add.filter(({ type }) => type === 'COUPON')];
  const removedCodes = appliedCodes.filter((one) => ![...now, ...remove].some((other) => isSame(other, one)));
  if (replacement && removedCodes.length)
    showCenteredToast(
      I18n.t('offers.replaced', { name: nameOf(replacement), before: removedCodes.map(nameOf).join(', ') }),
      5000,
    );
}

function messageFor(failure: ApiError) {
  if (getHybrisErrorCode(failure) === CART_IS_GONE) return '';
  if (!isRefusal(failure)) return I18n.t('offers.unanswered');
  const codes = failure.data?.errors?.flatMap(({ msgCode }) => msgCode ?? []) ?? [];
  return codes.length ? mapHybrisErrorCodeToMessage(codes.join()) : failure.message || I18n.t('offers.refused');
}

async function applyChange(change: Change): Promise<Refused | undefined> {
  const { add = [], remove = [] } = change;
  const previousPromotions = appliedPromotion(AppStore.getState()) ?? [];
  const id = cartId();
  let failure: ApiError | undefined;
  Loading.show(true, true);
  try {
    await sendChange(change);
  } catch (error) {
    if (error instanceof Error) reportError(error, 'codes');
    failure = toUserFacingError(error);
  }
  // Changes before a failure are applied, and those without an answer may be, too.
  const isRead = await refreshCart({ isShow3DotLoading: true });
  Loading.hidden();
  const isSeen = isRead && add.every(isApplied) && !remove.some(isApplied);
  if (failure && !isSeen)
    return { failure, message: messageFor(failure), isTooLate: id !== undefined && id !== cartId() };
  if (isRead) showReplaced(previousPromotions, change);
}

let lastChange: Promise<unknown> = Promise.resolve();
/**
 * The only way to apply and remove codes. Afterwards the cart is reloaded, and decides: a code that is applied was
 * accepted, even if the answer was lost, and one that is missing needs no removal. Resolves with the reason if a change
 * failed.
 */
export function changePromotionCodes(change: Change) {
  const result = lastChange.then(() => applyChange(change));
  lastChange = result.catch(() => undefined);
  return result;
}

/** If the shop is closed or the cart is gone, the shopper is notified elsewhere. */
export function alertRefused({ failure, message, isTooLate }: Refused) {
  if (!isTooLate && !isHandledGlobally(failure))
    alertError({ content: message, error_code: getHybrisErrorCode(failure) });
}

/** Like `changePromotionCodes`, but shows an alert if it fails. Resolves to whether it succeeded. */
export async function changePromotionCodesWithAlert(change: Change) {
  const refusal = await changePromotionCodes(change);
  if (refusal) alertRefused(refusal);
  return !refusal;
}
