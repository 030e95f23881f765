import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { REVIEW_SUBMIT } from '@/analytics/events/FAEventNames';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { getHybrisK7ErrorMessage } from '@/services/http/errorMessages';
import type { ApiError } from '@/services/http/options';
import { OrderApi } from '@/services/orders/OrderApi';
import type { OrderReviews } from '@/services/orders/records';

type Review = Omit<OrderReviews['reviews'][number], 'isShowMyName'>;

/** Sends what the member thinks of a product that they bought, and tells whether the shop has taken it. */
export async function sendReview(orderId: string, review: Review) {
  Loading.showWater();
  try {
    const { success } = await OrderApi.postOrderReview(orderId, { reviews: [{ ...review, isShowMyName: false }] });
    if (!success) throw { message: '' } satisfies ApiError;
  } catch (error) {
    const { message, data } = error as ApiError;
    alertError({ content: message || getHybrisK7ErrorMessage(data?.errors, '') });
    return false;
  } finally {
    Loading.hidden();
  }
  FAEventLogger.sendFAEventLog(REVIEW_SUBMIT, {});
  return true;
}
