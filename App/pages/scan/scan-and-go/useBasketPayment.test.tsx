import { act, renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { UserApi } from '@/services/account/UserApi';
import { PaymentApi } from '@/services/payment/PaymentApi';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { goShopping } from '../../../../tests/shopper';
import { useBasketPayment } from './useBasketPayment';

const shop = openSandbox();
const basket = { run() {}, isAtBasket: () => true, isRunning: () => true, reloadBasket() {} };
const Screen = ({ children }: PropsWithChildren) => (
  <Screens of={{ ScanAndGoScan: () => children, CheckoutSagPaymentGateway: null }} />
);

it('no longer pays with a removed card, even if an older list arrives late', async () => {
  await goShopping(shop, { isMember: true });
  const { result } = renderHook(() => useBasketPayment(basket), { wrapper: Screen });
  const now = () => result.current;
  await act(() => now().open(100));
  await waitFor(() => expect(now().cards).toHaveLength(2));
  const [card, other] = now().cards;
  if (!card) throw new Error('No card');
  const method = now().methods.find(({ isDefaultPm }) => !isDefaultPm);
  act(() => now().setChoice((before) => ({ ...before, method, card })));

  const old = await UserApi.getCreditCardList();
  let arrive = () => {};
  const late = new Promise<typeof old>((resolve) => (arrive = () => resolve(old)));
  vi.spyOn(UserApi, 'getCreditCardList').mockReturnValueOnce(late);
  await act(() => now().open(100));
  await act(() => now().removeCard(card));
  await act(async () => arrive());
  expect([now().choice.card, now().cards]).toEqual([undefined, [other]]);
  expect(now().choice.method).toBe(method);
});

it('no longer pays with a card that was removed on another phone when the sheet opens again', async () => {
  await goShopping(shop, { isMember: true });
  const { result } = renderHook(() => useBasketPayment(basket), { wrapper: Screen });
  const now = () => result.current;
  await act(() => now().open(100));
  await waitFor(() => expect(now().cards).toHaveLength(2));
  const [card] = now().cards;
  act(() => now().setChoice((before) => ({ ...before, card })));
  await UserApi.removeCredit(card?.id ?? '', 'current');
  await act(() => now().open(100));
  await waitFor(() => expect(now().cards).toHaveLength(1));
  expect(now().choice.card).toBeUndefined();
});

it('no longer pays by a method that the shop has withdrawn when the sheet opens again', async () => {
  await goShopping(shop, { isMember: true });
  const { result } = renderHook(() => useBasketPayment(basket), { wrapper: Screen });
  const now = () => result.current;
  await act(() => now().open(100));
  const { methods } = now();
  const usual = methods.find(({ isDefaultPm }) => isDefaultPm);
  const other = methods.find(({ isDefaultPm }) => !isDefaultPm);
  act(() => now().setChoice({ method: other, isSaveCard: true }));
  vi.spyOn(PaymentApi, 'getPaymentMethod').mockResolvedValueOnce({ data: methods.filter((one) => one !== other) });
  await act(() => now().open(100));
  expect(now().choice).toEqual({ method: usual, isSaveCard: false });
});

it('says that the payment methods could not be loaded, and opens the sheet at the next press', async () => {
  const { said } = await goShopping(shop, { isMember: true });
  const { result } = renderHook(() => useBasketPayment(basket), { wrapper: Screen });
  shop.failure = 'status=500&path=/paymentImage';
  await act(() => result.current.open(100));
  expect([said, result.current.amount]).toEqual([['Something went wrong. Please try again.'], undefined]);
  shop.failure = '';
  await act(() => result.current.open(100));
  expect(result.current.amount).toBe(100);
});

it('reloads the basket’s page if the system ended it while the shopper was at the bank', async () => {
  await goShopping(shop, { isMember: true });
  const [run, reloadBasket] = [vi.fn(), vi.fn()];
  let isRunning = true;
  const page = { run, reloadBasket, isRunning: () => isRunning, isAtBasket: () => isRunning };
  const { result } = renderHook(() => useBasketPayment(page), { wrapper: Screen });
  await act(() => result.current.open(100));
  act(() => result.current.setChoice({ method: result.current.methods[0], isSaveCard: false }));
  act(() => result.current.pay());
  await waitFor(() => expect(run).toHaveBeenCalledWith(expect.stringContaining('getPaymentConfig')));
  const url = `${EnvConfig.SNG_BASE_URL}Payment/Bank`;
  act(() => void result.current.handleAnswer({ isSuccess: true, message: '', params: [{ key: 'url', value: url }] }));
  const bank = () => NavigationService.navigationRef.getCurrentRoute();
  await waitFor(() => expect(bank()?.name).toBe('CheckoutSagPaymentGateway'));
  isRunning = false;
  run.mockClear();
  act(() => (bank()?.params as RouteParams['CheckoutSagPaymentGateway'] | undefined)?.onEnd(true));
  await waitFor(() => expect(reloadBasket).toHaveBeenCalledOnce());
  expect(run).not.toHaveBeenCalled();
});
