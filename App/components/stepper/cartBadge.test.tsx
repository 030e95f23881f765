import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { store } from '@/store';
import CartActions from '@/store/cart/slice';
import { formatCartBadge, useCartBadge } from './cartBadge';

it.each([
  [0, undefined],
  [-2, undefined],
  [undefined, undefined],
  [7, '7'],
  [999, '999'],
  [1000, '1000+'],
])('formats %s units as %s', (count, badge) => expect(formatCartBadge(count)).toBe(badge));

it('follows the current cart, but shows additions to an order only in headers', () => {
  const Badge = () => `${useCartBadge() ?? 'none'} ${useCartBadge({ isInHeader: true })}`;
  render(<Badge />, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
  const badgeOf = (cart: Parameters<typeof CartActions.setCurrentCart>[0]) => {
    act(() => void store.dispatch(CartActions.setCurrentCart(cart)));
    return document.body.textContent;
  };
  expect(badgeOf({ totalUnitCount: 3 })).toBe('3 3');
  expect(badgeOf({ totalUnitCount: 3, cartUsage: 'ADDITIONAL_ORDER' })).toBe('none 3');
});
