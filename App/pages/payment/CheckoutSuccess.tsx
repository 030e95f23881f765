/*
 * Thanks the shopper for an order, sums it up and offers what can follow: seeing the order, adding
 * to it, or going on shopping. The outer component first cleans up the browser's history and only
 * then mounts the content. The content loads the order and the cutoff for additions separately,
 * and both must settle before it asks for a rating or opens the survey. Its state lasts until the
 * key changes, which mounts it anew.
 */
import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconSet } from '@/components/icons';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { OrderStatus } from '@/components/orders/OrderStatus';
import { Popup } from '@/components/popup/Popup';
import { AppBottomSheetModalDark } from '@/components/sheet/AppBottomSheetModal';
import { dismissSheets } from '@/components/sheet/SheetHost';
import { NoticePage, NoticeText, NoticeTitle, NoticeButton } from '@/components/shell/NoticePage';
import { palette } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { skipOnBack } from '@/platform/history';
import CheckoutReviewHelper from '@/store/checkout/CheckoutReviewHelper';
import { forgetPayment } from '@/store/payment/openPayment';
import MemberUtils from '@/utils/account/MemberUtils';
import { orderNumberOf } from '@/utils/orders/codes';
import { ProperStatus } from '@/utils/orders/OrderStatusModel';
import { AddToOrderBanner } from './thanks/AddToOrderBanner';
import { OrderInstantSurveyBottomSheet } from './thanks/OrderInstantSurveyBottomSheet';
import { PlacedOrderSummary } from './thanks/PlacedOrderSummary';
import { suggestNotifications } from './thanks/suggestNotifications';
import { useOpenBankPoints } from './thanks/useOpenBankPoints';
import { useAdditionalOrderCutoff, useThankYouOrder } from './thanks/useThankYouOrder';

function Thanks() {
  const { params } = useRoute<RouteProp<RouteParams, 'CheckoutSuccess'>>();
  // May be an empty string. The order number, the button to the order and the retry button are
  // then left out, and the way back to the shop remains.
  const { checkoutOrderNumber: number, isExpressDelivery } = params;
  const navigation = useAppNavigation();
  // The order has three states below: undefined shows an empty block of fixed height, null shows
  // the retry button, and an object shows the summary or the cancelled status.
  const { order, tryAgain } = useThankYouOrder(params);
  const additions = useAdditionalOrderCutoff(params);
  // While this is true the page counts as unsettled, which holds back the rating popup and the
  // survey.
  const isLedOn = useOpenBankPoints(order, params);
  // Hides the banner only for this mount; nothing is saved.
  const [isClosed, setIsClosed] = useState(false);
  // The sheet is part of the page from the start and opens only when present is called on this
  // ref.
  const survey = useRef<BottomSheetModal>(null);
  // Runs for each order number, independently of whether the order itself can be loaded.
  useEffect(() => void forgetPayment(number), [number]);
  // Runs once per mount. The catch keeps a failed suggestion from becoming an unhandled rejection,
  // as nothing on the page depends on it.
  useEffect(() => void suggestNotifications().catch(() => undefined), []);

  // Asks for a rating or shows the survey, not both, and only when everything else has loaded.
  const isSettled = order !== undefined && additions !== undefined && !isLedOn;
  // A ref rather than state, since setting it must not cause a render. It outlasts changes of
  // isSettled, for example when the order is loaded again.
  const isAsked = useRef(false);
  useEffect(() => {
    // An unfocused page returns before the mark is set, so a later run of this effect can still
    // ask.
    if (!isSettled || isAsked.current || !navigation.isFocused()) return;
    // Set before the choice below, so the question counts as asked even if neither the rating nor
    // the survey is enabled. The survey is considered only when the rating is not shown: its flag
    // is off or the helper declines.
    isAsked.current = true;
    if (FeatureFlags.enableThankYouPageRating() && CheckoutReviewHelper.checkoutInAppReview())
      Popup.AppRatingColourPopup({
        navigation: { push: () => navigation.push('FeedbackForm') },
        orderId: number,
        memberID: MemberUtils.getMemberId(),
        onOk: (hidden) => hidden(),
      });
    else if (FeatureFlags.enableCustomerFeedback()) survey.current?.present();
  }, [isSettled, navigation, number]);

  // A cancelled order shows its status in place of the summary, and the banner for adding to it is
  // dropped even if a cutoff exists.
  const isCancelled = order?.properStatus === ProperStatus.Cancelled;
  // Without a cutoff time there is no banner. With one, the banner refers to the parent order's
  // code if there is one, and otherwise to this order's number.
  const cutoff = additions?.additionalOrderCutoffTime;
  return (
    <NoticePage
      footer={
        <>
          {number !== '' && (
            <NoticeButton
              isQuiet
              label={I18n.t('payment.seeOrder')}
              onPress={() => navigation.navigate('OrderDetail', { orderNo: number, isExpressDelivery })}
            />
          )}
          <NoticeButton
            label={I18n.t('payment.goOnShopping')}
            onPress={isExpressDelivery ? NavigationService.popToExpressHomeTab : NavigationService.popToHomeTab}
          />
        </>
      }
    >
      <View style={styles.content}>
        <View style={styles.disc}>
          <IconSet.ITick type="max" color={palette.onDark} />
        </View>
        <NoticeTitle>{I18n.t('payment.thankYou')}</NoticeTitle>
        {number !== '' && <NoticeText>{I18n.t('payment.orderNumber', { number: orderNumberOf(number) })}</NoticeText>}
        {order === undefined && <View aria-hidden style={styles.coming} />}
        {order === null && number !== '' && <NetErrorButton isBelow onPress={tryAgain} />}
        {order &&
          (isCancelled ? (
            <OrderStatus status={order.properStatus} containerStyle={styles.status} />
          ) : (
            <PlacedOrderSummary order={order} />
          ))}
        {!!cutoff && !isClosed && !isCancelled && (
          <AddToOrderBanner
            orderCode={additions.parentOrderCode ?? number}
            endDate={cutoff}
            close={() => setIsClosed(true)}
          />
        )}
      </View>
      <AppBottomSheetModalDark ref={survey} enableDynamicSizing>
        <OrderInstantSurveyBottomSheet orderNumber={number} onCloseBottomSheet={dismissSheets} />
      </AppBottomSheetModalDark>
    </NoticePage>
  );
}

/** URLs that Back skips once an order is paid: the checkout, and adding to an order, which works only once. */
const CHECKOUT_URLS = /^\/(checkout|orders\/[^/]+\/add)/;

/** Thank-you page for a paid order. */
export default function CheckoutSuccess() {
  // The key below is text, so a missing skipAdditionalOrder counts as 'undefined'. When it turns
  // true the key becomes 'true', and the fresh mount also resets the closed banner and the mark
  // that the question was asked.
  const { params } = useRoute<RouteProp<RouteParams, 'CheckoutSuccess'>>();
  // Renders nothing until the browser's history skips the checkout: a tap or reload meanwhile would get lost.
  const [isReady, setIsReady] = useState(false);
  // The pattern matches by the start of the path: /checkout/payment and /orders/123/add are
  // skipped, while /orders/123 stays reachable with Back.
  useEffect(() => {
    // By then this page has replaced the bank's in the browser's history.
    const timer = setTimeout(() => void skipOnBack(CHECKOUT_URLS).then(() => setIsReady(true)));
    // If the page goes away before the timer fires, the history is left alone.
    return () => clearTimeout(timer);
  }, []);
  // Remounts on return from the bank's points, to load the order again with the new parameters.
  return isReady && <Thanks key={String(params.skipAdditionalOrder)} />;
}

const styles = StyleSheet.create({
  // Aligned to the top, so that nothing moves when the rest has loaded.
  content: { flexGrow: 1, alignItems: 'center', gap: 16, paddingTop: 24 },
  disc: {
    width: 88,
    height: 88,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 44,
    backgroundColor: palette.brand,
  },
  status: { alignSelf: 'center' },
  coming: { width: '100%', maxWidth: 480, height: 180, borderRadius: 12, backgroundColor: palette.page },
});
