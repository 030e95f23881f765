import { call, type SagaGenerator } from 'typed-redux-saga';
import { alertError } from '@/components/popup/alerts';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { textOf } from '@/services/cart/addToasts';
import { CartApi } from '@/services/cart/CartApi';
import { openCart } from '../cart/changing/changes';
import type { CartPath } from '../cart/selectors';
import type { VoucherCode } from './cartSlice';
import { conclude, covered } from '../cart/outcomes';
import { reloadCart } from '../cart/loading/refresh';
import type CartActions from '../cart/slice';
import type { Workers } from '../watch';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;
type Cart = Required<CartPath>;

const apply = ({ user, id }: Cart, { type, voucherCode = '', voucherSourceType }: VoucherCode) =>
  type === 'COUPON'
    ? CartApi.addPromotionCode(user, id, voucherCode)
    : CartApi.addVoucherCode(user, id, voucherCode, voucherSourceType);
const withdraw = ({ user, id }: Cart, { type, voucherCode = '', voucherSourceType }: VoucherCode) =>
  type === 'COUPON'
    ? CartApi.removeCouponCode(user, id, voucherCode)
    : CartApi.removeVoucherCode(user, id, voucherCode, voucherSourceType);

/** Sends codes one after the other. The first that fails is the last. */
function* each(send: typeof apply | typeof withdraw, codes: readonly VoucherCode[]): SagaGenerator<void> {
  const cart = yield* openCart();
  for (const code of codes) yield* call(send, cart, code);
}

export function* addCouponVoucher({ data }: Action<'addCouponVoucher'>) {
  const onFailure = (code: string) =>
    alertError({ content: MessageCatalog.getErrorMessage(code) || textOf(code), error_code: code });
  const codes = data.map((one) => one.data);
  yield* covered(
    (function* () {
      yield* conclude({ onFailure }, each(apply, codes));
      // If one code fails, those applied before it stay, so the cart is reloaded in any case.
      yield* conclude({}, reloadCart());
    })(),
  );
}

const isList = (data: Action<'removeCouponVoucher'>['data']): data is readonly { data: VoucherCode }[] =>
  Array.isArray(data);

export function* removeCouponVoucher({ data, onSuccess, onFailure }: Action<'removeCouponVoucher'>) {
  const codes = isList(data) ? data.map((one) => one.data) : [data];
  let isRemoved = false;
  yield* covered(
    (function* () {
      yield* conclude({ onSuccess: () => (isRemoved = true) }, each(withdraw, codes));
      if (!isRemoved || !onSuccess) yield* conclude({}, reloadCart());
    })(),
  );
  if (isRemoved) onSuccess?.();
  onFailure?.();
}

export const addPromotionCode = ({ params }: Action<'addPromotionCode'>) =>
  conclude({}, each(apply, [{ type: 'COUPON', voucherCode: params.couponId }]));
export const addVoucherCode = ({ params }: Action<'addVoucherCode'>) =>
  conclude({}, each(apply, [{ voucherCode: params.voucherId }]));

function* withdrawAndReload(code: VoucherCode): SagaGenerator<void> {
  yield* each(withdraw, [code]);
  yield* reloadCart();
}
export const removeCouponCode = ({ params }: Action<'removeCouponCode'>) =>
  conclude({}, withdrawAndReload({ type: 'COUPON', voucherCode: params.couponId }));
export const removeVoucherCode = ({ params }: Action<'removeVoucherCode'>) =>
  conclude({}, withdrawAndReload({ voucherCode: params.voucherId, voucherSourceType: 'HYBRIS' }));

export const workers = {
  addCouponVoucher,
  removeCouponVoucher,
  addPromotionCode,
  addVoucherCode,
  removeCouponCode,
  removeVoucherCode,
} satisfies Workers<typeof CartActions>;
