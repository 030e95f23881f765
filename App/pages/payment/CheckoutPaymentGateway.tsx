/*
 * Continues the payment of an order in the way that its gateway model calls for: the Alipay app,
 * the end of an Apple Pay payment, or a payment page for the rest. The choice is made on each
 * render from the route parameters. Entering the screen also clears the cart's last route and
 * leaves a breadcrumb with the order code and payment mode.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { SentryAddBreadcrumb } from '@/analytics/crash/SentrySetup';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { createAlipayPayment, isForAlipay } from '@/store/payment/wallets/alipay';
import { endApplePay } from '@/store/payment/wallets/applePay';
import { useAppStateListener } from '@/utils/resume/appState';
import { PayLoading } from './PayLoading';
import { PaymentPage } from './PaymentPage';

type Props = { params: RouteParams['CheckoutPaymentGateway'] };

/** Opens the Alipay app, and again when the shopper returns without having finished the payment. */
function AlipayPayment({ params }: Props) {
  // The initializer runs once per mount, so the first attempt and those after a return call the
  // same function.
  const [pay] = useState(() => createAlipayPayment(params));
  useEffect(() => void pay(), [pay]);
  useAppStateListener((previous, next) => {
    // Only a change straight from background to active counts; from inactive to active, nothing is
    // opened again.
    if (previous === 'background' && next === 'active') void pay();
  });
  return <PayLoading paymentName={AppStore.getState().cart.paymentMethodName} />;
}

function ApplePayment({ params }: Props) {
  // The work is all in this effect, and the component draws nothing. New parameters would run it
  // again.
  useEffect(() => void endApplePay(params), [params]);
  return null;
}

/** The screen on which a placed order is paid. */
export default function CheckoutPaymentGateway() {
  const { params } = useRoute<RouteProp<RouteParams, 'CheckoutPaymentGateway'>>();
  const { paymentGatewayModel: model, orderData } = params;
  useEffect(() => {
    AppStore.dispatch(CartActions.setLastRoute(''));
    SentryAddBreadcrumb({
      category: 'payment',
      message: 'CheckoutPaymentGateway',
      data: { code: orderData.code, mode: orderData.paymentMode?.code },
    });
  }, [orderData]);
  if (isForAlipay(model)) return <AlipayPayment params={params} />;
  if (model.paymentType === 'CyberSource') return <ApplePayment params={params} />;
  return <PaymentPage params={params} />;
}
