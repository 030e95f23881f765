/*
 * Lets a logged-in member ask about an order, with the form prefilled from the profile and the
 * order in the store. Given an order code, the page first makes sure that the store holds that
 * order, and shows only the hint until then. A failed load ends in a popup from which the shopper
 * either retries or leaves. Since the order in the store is shared with other pages, it is
 * compared with the code again whenever the page gains focus or the stored order changes.
 */
import { useIsFocused, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { useConfirmedGoBack } from '@/components/header/useConfirmedGoBack';
import { Image } from '@/components/kit/image';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { askForConfirmation } from '@/components/popup/alerts';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { merge } from '@/forms/submitKeys';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { ifStillOnScreen } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { ApiError } from '@/services/http/options';
import { isUnknownOrder } from '@/services/orders/placed';
import AppStore from '@/store/AppStore';
import OrderActions from '@/store/orders/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { ContactForm } from './ContactForm';
import { Hint } from './Hint';

const NOT_FOUND = 'ORDER_NOT_FOUND';

/** A member's question about an order. */
export default function EnquireForm() {
  const { params } = useRoute<RouteProp<RouteParams, 'EnquireForm'>>();
  const { trimmedCode } = params ?? {};
  const isExpressDelivery = useIsExpress();
  const { leave } = useAppNavigation();
  const [isUnsaved, setUnsaved] = useState(false);
  const leaveForm = useConfirmedGoBack(isUnsaved);
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const profile = useSelector(({ base }: RootState) => base.profileInfo);
  const order = useSelector((state: RootState) => state.order.orderDetail);
  // Ready at once without a code, or if the store already holds the order. With code 90012345 and
  // another order in the store, it starts as false and the success callback of `loadOrder` sets
  // it. Nothing sets it back, so the form stays mounted, with its input, while the order is
  // reloaded later.
  const [isReady, setReady] = useState(!trimmedCode || order.displayCode === trimmedCode);

  const showOrderNotFound = async () => {
    const isRead = await askForConfirmation({
      title: MessageCatalog.getHeader(NOT_FOUND),
      content: MessageCatalog.getMessage(NOT_FOUND, true),
      okText: I18n.t('btnOk'),
      cancelText: '',
    });
    // Leaves through `leave` and not `leaveForm`, as there is no input to ask about before the
    // order has loaded.
    if (isRead) leave();
  };
  // An unknown order can't be fixed by retrying, so it only gets a message. For other errors the
  // shopper chooses: trying again calls `loadOrder`, which passes this same handler on, so the
  // choice returns after each failure.
  const handleLoadFailure = async (error: unknown) => {
    if (isUnknownOrder(error as ApiError)) return showOrderNotFound();
    const isTriedAgain = await askForConfirmation({
      content: I18n.t('generalErrorMessage'),
      okText: I18n.t('tryAgain'),
      cancelText: I18n.t('cancel'),
    });
    if (isTriedAgain) loadOrder();
    else leave();
  };
  // A function declaration, because `handleLoadFailure` above and this function call each other.
  // Does nothing if there is no code or the order is already there.
  function loadOrder() {
    if (isReady || !trimmedCode) return;
    AppStore.dispatch(
      OrderActions.getOrderDetail(
        trimmedCode,
        true,
        'enquiryForm',
        () => setReady(true),
        ifStillOnScreen(handleLoadFailure),
      ),
    );
  }
  // As an effect event, it can be called from an effect with no dependencies and still see current
  // values. The effect therefore starts the load on mount and not after each render.
  const begin = useEffectEvent(loadOrder);
  useEffect(() => begin(), []);

  const isFocused = useIsFocused();
  const reloadOrder = useEffectEvent(() => {
    // Example: the form is for 90012345 and a page above it loads 90011802. Nothing happens while
    // that page has the focus, or the two would replace each other's order. On return, the codes
    // differ and the form's order is requested; once it arrives, they match and the effect rests.
    // `isReady` keeps this apart from the first load, which has its own error handling.
    if (trimmedCode && isReady && isFocused && isLogin && order.displayCode !== trimmedCode)
      AppStore.dispatch(OrderActions.getOrderDetail(trimmedCode, true, 'enquiryForm'));
  });
  // The form lists the products of the order in the store, which another page above this one may have replaced.
  useEffect(() => reloadOrder(), [isFocused, order.displayCode]);

  const showThanks = async () => {
    const isRead = await askForConfirmation({
      image: <Image source={Images.thankYouReviewIcon} style={styles.picture} />,
      title: I18n.t('myAccount.thankyouPopupTitle'),
      content: I18n.t('myAccount.thankyouPopupMessage'),
      okText: I18n.t('myAccount.thankyouPopupButton'),
      cancelText: '',
      isExpressDelivery,
    });
    if (isRead) leave();
  };
  const hint = <Hint text={I18n.t('myAccount.lastForUs')} />;
  // Both fall back to an empty string if the profile or its default address is missing.
  const { email = '', mobileNumber = '' } = profile?.defaultAddress ?? {};
  return (
    <View {...testID(TestIds.viewEnquiryForm)} style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('myAccount.enquire')} clickGoBack={leaveForm} />
      {isLogin && isReady ? (
        <ContactForm
          formId="mobileOrderQueryForm"
          header={hint}
          defaultValues={merge({ ...profile }, { ...order })}
          extra={{ email, mobileNumber }}
          buttonId={TestIds.btnHalfOrderDetails}
          onFilledIn={setUnsaved}
          onSent={showThanks}
        />
      ) : (
        <View {...testID(TestIds.txtHints4)} style={styles.hint}>
          {hint}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  hint: { paddingHorizontal: 20 },
  picture: { width: 160, height: 160, alignSelf: 'center' },
});
