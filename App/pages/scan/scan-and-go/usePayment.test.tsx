import { act, renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, it, vi } from 'vitest';
import { UserApi } from '@/services/account/UserApi';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { goShopping } from '../../../../tests/shopper';
import { usePayment } from './usePayment';

const shop = openSandbox();
const basket = { run() {}, isAtBasket: () => true, renew() {} };
const Screen = ({ children }: PropsWithChildren) => <Screens of={{ ScanAndGoScan: () => children }} />;

it('no longer pays with a removed card, even if an older list arrives late', async () => {
  await goShopping(shop, { isMember: true });
  const { result } = renderHook(() => usePayment(basket), { wrapper: Screen });
  const now = () => result.current;
  await act(() => now().open(100));
  await waitFor(() => expect(now().cards).toHaveLength(2));
  const [card, other] = now().cards;
  if (!card) throw new Error('No card');
  act(() => now().setChoice((before) => ({ ...before, card })));

  const old = await UserApi.getCreditCardList();
  let arrive = () => {};
  const late = new Promise<typeof old>((resolve) => (arrive = () => resolve(old)));
  vi.spyOn(UserApi, 'getCreditCardList').mockReturnValueOnce(late);
  await act(() => now().open(100));
  await act(() => now().removeCard(card));
  await act(async () => arrive());
  expect([now().choice.card, now().cards]).toEqual([undefined, [other]]);
});
