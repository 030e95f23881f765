import { expect, it, vi } from 'vitest';
import FacebookAppEvents from '@/analytics/facebook/FacebookAppEvents';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import '@/store';
import { reportOrder } from './reportOrder';

it.each([
  ['an order with a payment', 95.7, 1],
  ['no order that was covered by vouchers', 0, 0],
])('counts %s as a purchase, and unmasks the session recording', (_, value, purchases) => {
  const logEvent = vi.spyOn(FacebookAppEvents, 'logEvent').mockClear();
  const paymentProcess = vi.spyOn(UxcamService, 'paymentProcess').mockClear();
  const order = { code: `ZUVAR${value}`, amountToPay: { value } };
  reportOrder(order, { checkoutOrderNumber: order.code, cameFrom: 'paymentgateway' });
  expect(logEvent).toHaveBeenCalledTimes(purchases);
  expect(paymentProcess).toHaveBeenCalledExactlyOnceWith(false);
});
