import { call, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import { CheckoutPaymentApi } from '@/services/payment/CheckoutPaymentApi';
import { userId } from '../base/slice';
import { tellable } from '../cart/outcomes';
import type CartActions from '../cart/slice';
import type CheckoutActions from '../checkout/slice';
import type { Workers } from '../watch';
import { endWish } from './openPayment';

type Action<Name extends keyof typeof CheckoutActions> = Omit<ReturnType<(typeof CheckoutActions)[Name]>, 'type'>;

/** Hands on what a payment app has said. The answer is the address at which the server has ended the payment. */
function* postNotifyFromPayment({ payload, onSuccess, onFailure }: Action<'postNotifyFromPayment'>) {
  Loading.showWater();
  let page: unknown;
  try {
    page = yield* call(CheckoutPaymentApi.postNotifyFromPayment, payload);
  } catch {
    onFailure?.();
    return;
  } finally {
    Loading.hidden();
  }
  onSuccess?.(page);
}

function* dbsPayWithPoints({ payload, onSuccess, onFailure }: Action<'dbsPayWithPoints'>) {
  let answer: unknown;
  try {
    answer = yield* call(CheckoutPaymentApi.dbsPayWithPoints, yield* select(userId), payload.orderId);
  } catch {
    onFailure?.();
    return;
  }
  if (answer && Object.keys(answer).length) onSuccess?.(answer);
}

/** Gives up an order that is not paid. Paying it is over as well. */
function* releaseOrder({ orderCode }: Omit<ReturnType<typeof CartActions.releaseOrder>, 'type'>) {
  try {
    yield* call(CheckoutPaymentApi.releaseOrder, yield* select(userId), orderCode);
    yield* call(endWish);
  } catch (error) {
    const code = getHybrisErrorCode(tellable(error));
    alertError({
      title: MessageCatalog.getHeader(code),
      content: MessageCatalog.getMessage(code),
      cancelText: MessageCatalog.getButtonText(code),
      newHTMLRendering: true,
      error_code: code,
    });
  }
}

export const workers = { postNotifyFromPayment, dbsPayWithPoints } satisfies Workers<typeof CheckoutActions>;
export const orderWorkers = { releaseOrder } satisfies Workers<typeof CartActions>;
