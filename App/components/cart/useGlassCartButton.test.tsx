import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import { useGlassCartButton } from './useGlassCartButton';

const onRender = vi.fn<(button: ReturnType<typeof useGlassCartButton>) => void>();
function Listing() {
  onRender(useGlassCartButton());
  return null;
}
const button = () => onRender.mock.lastCall?.[0];
const opened = () => NavigationService.navigationRef.getRootState()?.routes.map(({ name }) => name);

it('opens the current cart once for a double tap, and shows the item count of any kind of cart', () => {
  vi.useFakeTimers({ now: 10_000 });
  render(
    <App>
      <Screens of={{ ProductListing: Listing, Cart: null, ExpressCart: null }} />
    </App>,
  );
  expect(button()?.badge).toBeUndefined();
  const press = (wait: number) => {
    vi.advanceTimersByTime(wait);
    act(() => button()?.onPress());
  };
  press(0);
  press(599);
  expect(opened()).toEqual(['ProductListing', 'Cart']);
  press(1);
  expect(opened()).toEqual(['ProductListing', 'Cart', 'Cart']);

  act(() => void store.dispatch(CartActions.setCurrentCart({ cartUsage: 'ADDITIONAL_ORDER', totalUnitCount: 3 })));
  expect(button()?.badge).toBe('3');
  act(() => void store.dispatch(CartActions.setCurrentCart({ cartUsage: 'EXPRESS' })));
  press(600);
  expect(opened()?.at(-1)).toBe('ExpressCart');
  vi.useRealTimers();
});
