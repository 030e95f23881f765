import { useEffect, useEffectEvent } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { leaveQuestion } from '@/components/popup/leaveQuestion';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { PointsParams, RouteParams } from '@/navigation/params';
import { onBackKey } from '@/platform/backKey';
import AppStore from '@/store/AppStore';

const ask = leaveQuestion();

/** Asks whether the shopper really wants to leave; once, however often the button is tapped. */
export const clickClose = (onLeave?: () => void) =>
  ask({
    title: I18n.t('citiPoint.verifyIdentity_leaveAlertTitle'),
    content: I18n.t('citiPoint.verifyIdentity_leaveAlertContent'),
    okText: I18n.t('citiPoint.common_backBtn'),
    cancelText: I18n.t('citiPoint.common_cancelBtn'),
    onOk: (hidden) => hidden(onLeave),
  });

/** Back to the thanks for the order. */
export const returnToThanks = (params: Omit<RouteParams['CheckoutSuccess'], 'checkoutOrderNumber'>) =>
  NavigationService.popTo('CheckoutSuccess', {
    ...params,
    checkoutOrderNumber: AppStore.getState().citiPoint.orderInfo.orderNumber ?? '',
    skipAdditionalOrder: true,
  });

export const leavePoints = ({ isExpressDelivery, citiPwpSource }: PointsParams) =>
  clickClose(() => returnToThanks({ isExpressDelivery, citiPwpSource }));

/**
 * The back key does what the page's own way out does. Each page of the points takes the place of the one before, which is
 * over: so nothing leads back to it, neither here nor in a browser's history.
 */
export function useWayOut(leave: () => void) {
  const navigation = useAppNavigation();
  const leaveNow = useEffectEvent(leave);
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: false });
    return onBackKey(() => {
      if (!navigation.isFocused()) return false;
      // A browser has to call its own step off first.
      setTimeout(() => leaveNow());
      return true;
    });
  }, [navigation]);
}
