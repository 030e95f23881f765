import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { GRAB_COUPON } from '@/analytics/events/FAEventNames';
import { ArrowForWard } from '@/components/icons/arrows';
import { requireLogin } from '@/components/kit/requireLogin';
import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { palette, textStyles } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import type { GrabCouponInfo } from '@/services/coupons/records';
import AppStore from '@/store/AppStore';
import GrabCouponActions from '@/store/coupons/grabSlice';
import { getSectionName } from './GrabCouponHelpers';

const { dispatch, getState } = AppStore;

let alert: PopupHandle | undefined;
function showCollected() {
  if (alert?.isOpen?.()) return;
  alert = Popup.Alert({
    title: I18n.t('grabCoupon_alertTitle'),
    content: I18n.t('grabContent_alertContent'),
    cancelText: I18n.t('grabCoupon_alertOK'),
    onCancel: (hidden) => hidden(),
  });
}

function showSuccess() {
  Toast.show(
    I18n.t('grabCoupon_addedToAccount'),
    { duration: 2000, position: Toast.positions.ABOVE_BOTTOMBAR, backgroundColor: palette.dark },
    { navigation: 'CouponList' },
    undefined,
    undefined,
    <View style={styles.action}>
      <Text style={styles.actionText}>{I18n.t('grabCoupon_grabbed_view')}</Text>
      <ArrowForWard type="min" thin color={palette.accent} style={styles.arrow} />
    </View>,
  );
}

/** While a tap is being handled, further ones are ignored. */
let isBusy = false;
/** Continues once no coupons are loading. */
function whenLoaded(proceed: () => void) {
  isBusy = true;
  const unsubscribe = AppStore.subscribe(() => {
    if (getState().grabCoupon.isLoadingApi) return;
    unsubscribe();
    isBusy = false;
    proceed();
  });
}

/** Adds a coupon to the member's own. `position` is one of `GrabCouponPage`. */
export function collectCoupon(coupon: GrabCouponInfo, position: string) {
  const { voucherCode, grabbed, discountType } = coupon;
  if (isBusy || !voucherCode) return;
  const { base, grabCoupon } = getState();
  if (!base.isLogin) {
    requireLogin(() => {
      // Set here, because the worker that sets it only starts once the login worker has finished.
      dispatch(GrabCouponActions.isLoadingApi(true));
      dispatch(GrabCouponActions.getGrabCouponList('all'));
      collectCoupon(coupon, position);
    });
    return;
  }
  if (grabCoupon.isLoadingApi) {
    // Right after a login the member's own coupons are still loading, and this may be one of them.
    whenLoaded(() => {
      const { homeCouponList, landingCouponList, grabCouponList } = getState().grabCoupon;
      // Lists loaded before the login don't know what the member has collected, so one match is enough.
      const lists = [...homeCouponList, ...landingCouponList, ...grabCouponList];
      const isGrabbed = lists.some((voucher) => voucher.voucherCode === voucherCode && voucher.grabbed);
      collectCoupon({ ...coupon, grabbed: isGrabbed }, position);
    });
    return;
  }
  if (grabbed) {
    showCollected();
    return;
  }
  const onSuccess = () => {
    dispatch(GrabCouponActions.setGrabAction(true));
    const coupon = { eventLabel: position, coupon: voucherCode, type: getSectionName(discountType) };
    FAEventLogger.sendGrabCouponEventLog(coupon, GRAB_COUPON);
    showSuccess();
  };
  dispatch(GrabCouponActions.assignCoupon(voucherCode, grabbed, onSuccess));
  if (getState().grabCoupon.isLoadingApi) whenLoaded(() => undefined);
}

const styles = StyleSheet.create({
  action: { flexDirection: 'row', alignItems: 'center' },
  actionText: { ...textStyles.label, color: palette.accent },
  arrow: { width: 20, height: 20 },
});
