import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import AccountActions from '@/store/account/slice';
import { App, store } from '../../../../tests/app';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { ServiceCard } from './ServiceCard';

openSandbox();
const push = vi.hoisted(() => vi.fn());
vi.mock('@/components/kit/useAppNavigation', () => ({ useAppNavigation: () => ({ singlePush: push }) }));

it('shows the status of an order, and opens it', async () => {
  render(
    <App>
      <Screens of={{ Account: ServiceCard }} />
    </App>,
  );
  expect(screen.queryByRole('link')).toBeNull();
  act(() => void store.dispatch(AccountActions.setNotifyOrder({ orderNo: '91000003', status: 3 })));
  const order = screen.getByRole('link', { name: '#91000003' });
  expect(order.parentElement).toHaveTextContent('is On its way');
  await userEvent.click(order);
  expect(push).toHaveBeenCalledWith('OrderDetail', { orderNo: '91000003' });
});
