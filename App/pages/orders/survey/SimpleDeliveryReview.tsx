/*
 * Collects a star rating and a comment for a delivered order and posts them. A refused review
 * leaves the input in place; an accepted one is put in the store, may be followed by a consent
 * popup, and ends with a toast and leaving the screen. The consent step is a promise, so the toast
 * waits until the popup has been answered or dismissed.
 */
import { useState } from 'react';
import { CommentField } from '@/components/kit/CommentField';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { Popup } from '@/components/popup/Popup';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { GENERAL_HYBRIS_ERR_MSG } from '@/services/http/HybrisErrorCodes';
import { OrderApi } from '@/services/orders/OrderApi';
import type { DeliveryReview, Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import OrderActions from '@/store/orders/slice';
import { SurveyCard } from './SurveyCard';

/**
 * Turns a failed request and any status but SUCCESS alike into false, so the caller needs no catch
 * of its own.
 */
const submitReview = async (review: DeliveryReview) =>
  OrderApi.postDeliveryServiceReview(review).then(
    ({ data }) => data?.responseStatus === 'SUCCESS',
    () => false,
  );

/** If the shop has enabled it, asks whether the member wants to take part in a survey, and sends the answer. */
const requestConsent = (orderCode: string) =>
  new Promise<void>((resolve) => {
    // Through String, both the boolean true and the text 'true' count as enabled. A missing
    // setting becomes 'undefined' and skips the popup.
    if (String(AppStore.getState().base.isEnabledConsent?.isEnabledConsent) !== 'true') return resolve();
    Popup.DeliveryConsentPopup({
      animationType: 'slide',
      onOk(hide, consent) {
        hide();
        // The review has been saved, whatever happens to this request.
        OrderApi.postSubmitConsent({ orderCode, isConsent: consent ? 'Y' : 'N' }).catch(() => undefined);
        // Does not wait for the request above. If the popup also reports its dismissal afterwards,
        // that second resolve has no effect, since a promise settles once.
        resolve();
      },
      onDismissed: resolve,
    })?.show();
  });

/** A star rating and a comment for a delivery. */
export function SimpleDeliveryReview({ order: { displayCode: orderCode = '' } }: { order: Order }) {
  const { isFocused, leave } = useAppNavigation();
  const [rating, setRating] = useState(5);
  const [comment, setComment] = useState('');
  const submit = useSingleFlight(async () => {
    const review = { orderCode, rating, comment };
    Loading.showWater();
    const isSent = await submitReview(review);
    Loading.hidden();
    // Returns before anything is stored or left, so the rating and comment stay for another
    // attempt.
    if (!isSent) {
      alertError({ content: mapHybrisErrorCodeToMessage(GENERAL_HYBRIS_ERR_MSG) });
      return;
    }
    AppStore.dispatch(OrderActions.postDeliveryServiceReviewSuccess(review));
    // The focus is checked after the request, because the member may have moved to another screen
    // meanwhile, where the popup would not belong.
    if (isFocused()) await requestConsent(orderCode);
    Toast.show(I18n.t('goodsDetail.reviewSubmitted'), { duration: 2000, position: Toast.positions.ABOVE_BOTTOMBAR });
    leave();
  });
  return (
    <SurveyCard rating={rating} setRating={setRating} submit={() => void submit()}>
      <CommentField label={I18n.t('order.deliveryReviewPlaceholder')} value={comment} onChangeText={setComment} />
    </SurveyCard>
  );
}
