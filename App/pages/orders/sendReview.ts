import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import type { ApiError } from '@/services/http/options';
import { OrderApi } from '@/services/orders/OrderApi';
import type { OrderReviews } from '@/services/orders/records';

type Review = Omit<OrderReviews['reviews'][number], 'isShowMyName'>;

/** Sends a member's review of a product that they bought, and returns whether the shop has accepted it. */
export async function sendReview(orderId: string, review: Review) {
  Loading.showWater();
  try {
    await OrderApi.postOrderReview(orderId, { reviews: [{ ...review, isShowMyName: false }] });
    return true;
  } catch (error) {
    alertError({ content: (error as ApiError).message || I18n.t('goodsDetail.reviewFailed') });
    return false;
  } finally {
    Loading.hidden();
  }
}
