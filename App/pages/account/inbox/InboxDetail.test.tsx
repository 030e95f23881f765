import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { store } from '@/store';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { LEE, logIn } from '../../../../tests/session';
import { TestProviders } from '../../../../tests/TestProviders';
import InboxDetail from './InboxDetail';

it('offers a retry if the message failed to load', async () => {
  const shop = openSandbox();
  await logIn(store, LEE);
  shop.failure = 'status=500&path=/inbox/list';
  render(
    <TestProviders store={store}>
      <Screens of={{ InboxDetail }} params={{ id: '1', value: true }} />
    </TestProviders>,
  );
  const retry = await screen.findByText('Try again');
  shop.failure = '';
  fireEvent.click(retry);
  expect(await screen.findByText('Weekend hot pot fair')).toBeVisible();
});
