import { render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { store } from '@/store';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { LEE, logIn } from '../../../../tests/session';
import { TestProviders } from '../../../../tests/TestProviders';
import CreditCard from './CreditCard';
import { maskedNumber } from './maskedNumber';

it('sets a member’s only card as the default, and tries this only once', async () => {
  const shop = openSandbox();
  await logIn(store, LEE);
  const card = { id: '7', tokenPk: 'card-7', cardNumber: '411111******3333', defaultPayment: false, expired: false };
  Object.assign(shop.members.find(LEE.username) ?? {}, { cards: [card] });
  shop.failure = 'status=500&path=setDefault';
  render(
    <TestProviders store={store}>
      <Screens of={{ CreditCard }} />
    </TestProviders>,
  );
  await waitFor(() => expect(screen.getByText('xxxx xxxx xxxx 3333')).toBeVisible());
  await shop.rest();
  expect(shop.requests.filter(({ url }) => url.includes('setDefault'))).toHaveLength(1);
  expect(screen.getByText('Set as default')).toBeVisible();
});

it.each([
  ['4111 11** **** 1234', 'xxxx xxxx xxxx 1234'],
  ['371111*****1234', 'xxxx xxxx xxx1 234'],
  ['1234', '1234'],
  [undefined, ''],
])('masks %s except for the last four digits', (number, shown) => {
  expect(maskedNumber(number)).toBe(shown);
});
