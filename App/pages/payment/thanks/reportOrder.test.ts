/*
 * Checks which orders are counted as purchases and that an order is counted once across tabs. The
 * first test watches the analytics wrappers, the second the mocked Facebook SDK beneath them.
 */
import { expect, it, vi } from 'vitest';
import FacebookAppEvents from '@/analytics/facebook/FacebookAppEvents';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import '@/store';
import { reportOrder } from './reportOrder';

/**
 * `vi.mock` is moved above the imports, so the mock function it uses has to be hoisted too.
 */
const { logPurchase } = vi.hoisted(() => ({ logPurchase: vi.fn() }));
vi.mock('@/platform/sdk/facebook', () => ({ Facebook: { logPurchase } }));

it.each([
  ['an order with a payment', 95.7, 1],
  ['no order that was covered by vouchers', 0, 0],
])('counts %s as a purchase, and unmasks the session recording', (_, value, purchases) => {
  const logEvent = vi.spyOn(FacebookAppEvents, 'logEvent').mockClear();
  const paymentProcess = vi.spyOn(UxcamService, 'paymentProcess').mockClear();
  // The code differs per case, so the second order isn't skipped as already reported.
  const order = { code: `ZUVAR${value}`, amountToPay: { value } };
  reportOrder(order, { checkoutOrderNumber: order.code, cameFrom: 'paymentgateway' });
  expect(logEvent).toHaveBeenCalledTimes(purchases);
  expect(paymentProcess).toHaveBeenCalledExactlyOnceWith(false);
});

it('counts an order as one purchase, even if two tabs were waiting for its payment', async () => {
  logPurchase.mockClear();
  for (let tab = 1; tab <= 2; tab += 1) {
    // Fresh modules imitate a second tab: variables in a module start anew, so the mark in storage
    // has to prevent the second report.
    vi.resetModules();
    await import('@/store');
    const page = await import('./reportOrder');
    page.reportOrder(
      { code: 'ZUVAR7', amountToPay: { value: 95.7 } },
      { checkoutOrderNumber: '7', cameFrom: 'paymentgateway' },
    );
  }
  expect(logPurchase).toHaveBeenCalledOnce();
});
