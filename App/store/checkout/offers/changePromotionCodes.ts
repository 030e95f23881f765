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
import AppStore from '../../AppStore';
import { refreshCart } from '../../cart/loading/refreshCart';
import type { VoucherCode } from '../../cart/offersSlice';
import { appliedPromotion, currentCartKey } from '../../cart/selectors';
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
}

const cart = () => AppStore.getState().cart.currentCart;
const isSame = ({ voucherCode = '' }: VoucherCode, { voucherCode: own, code }: AppliedVoucher) =>
  [own, code].some((name) => name?.toUpperCase() === voucherCode.toUpperCase());
const counts = (code: VoucherCode) => cart().appliedVoucherDetails?.some((applied) => isSame(code, applied)) ?? false;

/** Sends the changes one at a time, and stops at the first failure. Removals come first, to make room. */
async function send({ add = [], remove = [] }: Change) {
  if (!currentCartKey(AppStore.getState()).id) await refreshCart();
  const { user, id } = currentCartKey(AppStore.getState());
  if (!id) throw { message: '' } satisfies ApiError;
  for (const { type, voucherCode = '', voucherSourceType } of remove)
    await (type === 'COUPON'
      ? CartApi.removeCouponCode(user, id, voucherCode)
      : CartApi.removeVoucherCode(user, id, voucherCode, voucherSourceType));
  for (const { type, voucherCode = '', voucherSourceType } of add) {
    const { status } = await (type === 'COUPON'
      ? CartApi.addPromotionCode(user, id, voucherCode)
      : CartApi.addVoucherCode(user, id, voucherCode, voucherSourceType));
    if (status === 'failure') throw { message: '', errorCode: status } satisfies ApiError;
  }
}

const nameOf = ({ assignedToCustomer, voucherCode = '', name }: AppliedVoucher) =>
  (assignedToCustomer !== false && name) || voucherCode;
/** Shows a message if a promotion has replaced others: an order has only one, and the last one sent applies. */
function tellReplaced(before: readonly AppliedVoucher[], { add = [], remove = [] }: Change) {
  const now = appliedPromotion(AppStore.getState()) ?? [];
  const added = now.find((one) => !before.some((other) => isSame(one, other)));
  const sent = [...before, ...add.filter(({ type }) => type === 'COUPON')];
  const gone = sent.filter((one) => ![...now, ...remove].some((other) => isSame(other, one)));
  if (added && gone.length)
    showCenteredToast(I18n.t('offers.replaced', { name: nameOf(added), before: gone.map(nameOf).join(', ') }), 5000);
}

function explain(failure: ApiError) {
  if (getHybrisErrorCode(failure) === CART_IS_GONE) return '';
  if (!isRefusal(failure)) return I18n.t('offers.unanswered');
  const codes = failure.data?.errors?.flatMap(({ msgCode }) => msgCode ?? []) ?? [];
  return codes.length ? mapHybrisErrorCodeToMessage(codes.join()) : failure.message || I18n.t('offers.refused');
}

async function make(change: Change): Promise<Refused | undefined> {
  const { add = [], remove = [] } = change;
  const before = appliedPromotion(AppStore.getState()) ?? [];
  let failure: ApiError | undefined;
  Loading.show(true, true);
  try {
    await send(change);
  } catch (error) {
    if (error instanceof Error) reportError(error, 'codes');
    failure = toUserFacingError(error);
  }
  // Changes before a failure are applied, and those without an answer may be, too.
  const isRead = await refreshCart({ isShow3DotLoading: true });
  Loading.hidden();
  const isSeen = isRead && add.every(counts) && !remove.some(counts);
  if (failure && !isSeen) return { failure, message: explain(failure) };
  if (isRead) tellReplaced(before, change);
}

let last: Promise<unknown> = Promise.resolve();
/**
 * The only way to apply and remove codes. Afterwards the cart is reloaded, and decides: a code that is applied was
 * accepted, even if the answer was lost, and one that is missing needs no removal. Resolves with the reason if a change
 * failed.
 */
export function changePromotionCodes(change: Change) {
  const made = last.then(() => make(change));
  last = made.catch(() => undefined);
  return made;
}

/** Like `changePromotionCodes`, but shows an alert if it fails. Resolves to whether it succeeded. */
export async function changePromotionCodesWithAlert(change: Change) {
  const refused = await changePromotionCodes(change);
  // If the shop is closed or the cart is gone, the shopper is notified elsewhere.
  if (refused && !isHandledGlobally(refused.failure))
    alertError({ content: refused.message, error_code: getHybrisErrorCode(refused.failure) });
  return !refused;
}
