/*
 * Runs the cart page against a sandboxed shop, from loading and editing to checking out. Each test
 * calls `open` to fill a cart, sign in and render the page with the hosts it needs, then works on
 * it as a shopper would. Failures are switched on through `shop.failure`, which the requests that
 * follow are subject to. The order matters: a failure set too early would also hit the
 * preparation.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { OverlayHost } from '@/components/popup/Overlays';
import { SheetHost } from '@/components/sheet/SheetHost';
import { NavigationService } from '@/navigation/NavigationService';
import { DeviceStore } from '@/platform/storage';
import { CartApi } from '@/services/cart/CartApi';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { AppContext } from '@/utils/resume/AppContext';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import CartPage from './CartPage';

const [MILK, OATS] = ['301000', '902600'];
const shop = openSandbox();
/**
 * The page's context needs a task queue. This one accepts tasks and runs none.
 */
const queue = { addQueuedTask: () => '', clearQueuedTask() {} };
/**
 * With initial metrics the provider renders its children at once. Without them it would wait for a
 * native measurement.
 */
const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };

/** `failure`: the page opens without a cart, and its requests fail like this. */
async function open(failure = '', ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT = true, lines = { [MILK]: 3, [OATS]: 1 }) {
  const session = await goShopping(shop, { isMember: true, lines });
  session.dispatch(BaseActions.setIsLogin(true));
  // The tutorial opens after a delay, and would interfere with a slow test.
  session.dispatch(CartActions.setShowSwipeAndEditTutorial(false));
  session.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT } }));
  // The shopper's cart is dropped from the store, so the page has to request it again and runs
  // into the failure.
  if (failure) session.dispatch(CartActions.resetCartInfo());
  // Set after the session is ready and before rendering, so it affects the page's own requests and
  // not the preparation.
  shop.failure = failure;
  render(
    <Provider store={session.store}>
      <AppContext value={{ appResumeFromBackgroundPrioritizedTasksListener: queue }}>
        <SafeAreaProvider initialMetrics={metrics}>
          <OverlayHost>
            <SheetHost>
              <Screens of={{ Cart: CartPage, Checkout: null }} />
            </SheetHost>
          </OverlayHost>
        </SafeAreaProvider>
      </AppContext>
    </Provider>,
  );
  // The page goes on loading after the first render. Tests that start from a working cart begin
  // when its time slots have arrived, but with a failure they might never come.
  if (!failure) await waitFor(() => expect(session.cart().timeslotList).toHaveLength(3));
  return session;
}

it.each([
  ['is carried out', '', '5'],
  ['is refused', 'status=500&path=/entries', '3'],
  ['never gets an answer', 'lost=1&path=/entries', '3'],
])('is covered while a change is in flight, and usable again when the request %s', async (_, failure, shown) => {
  const session = await open();
  // The cart has loaded by now, so the failure meets the change and not the opening.
  shop.failure = failure;
  const field = screen.getByRole<HTMLInputElement>('textbox', { name: /Milk/ });
  fireEvent.change(field, { target: { value: '5' } });
  // Typing alone doesn't submit the quantity. Leaving the field does.
  fireEvent.blur(field);
  await waitFor(() => expect(session.overlay.isOpen).toBe(true));
  // Both are checked in one wait, since the overlay may close a moment before or after the field
  // settles. A failed change goes back to 3.
  await waitFor(() => expect([session.overlay.isOpen, field.value]).toEqual([false, shown]));
  // The shopper is told exactly once, whatever the outcome.
  expect(session.said).toHaveLength(1);
});

it('does not call the cart empty when it fails to load, and offers a retry', async () => {
  await open('status=500&path=/carts');
  const retry = await screen.findByRole('button', { name: /Try again/ });
  shop.failure = '';
  fireEvent.click(retry);
  expect(await screen.findByRole('textbox', { name: /Milk/ })).toHaveValue('3');
});

it("does not call the cart empty while the guest's products are missing, and offers a retry", async () => {
  // The member's own cart has no lines, so the milk that shows up in the end can only be the
  // guest's.
  const session = await open('status=500&path=/merge', true, {});
  const { guid = '' } = await CartApi.getAnonymousGUID('anonymous', 'en_hk');
  await CartApi.addBatchProduct('anonymous', guid, [{ product: { code: MILK }, quantity: 3 }]);
  // The guest cart must be filled and its id stored on the device before the member's cart is
  // initialized, because the merge needs both.
  await DeviceStore.setItem('AnonymousGUID', JSON.stringify(guid));
  session.dispatch(BaseActions.initCurrentUserCart());
  // From here the member's cart is known to be empty. The page must still show that it is loading,
  // as the guest's products are on their way.
  await waitFor(() => expect(session.cart().answeredEntries).toEqual([]));
  screen.getByRole('progressbar', { name: 'Loading' });
  // The error may take longer than the default wait of one second.
  const retry = await screen.findByRole('button', { name: /Try again/ }, { timeout: 5000 });
  shop.failure = '';
  fireEvent.click(retry);
  expect(await screen.findByRole('textbox', { name: /Milk/ })).toHaveValue('3');
});

it('hides the cart behind "Buy it again", and shows it again when a link opens the cart', async () => {
  const session = await open();
  fireEvent.click(screen.getByRole('tab', { name: 'Buy it again' }));
  expect(screen.queryByRole('textbox', { name: /Milk/ })).toBeNull();
  // The name is matched from its start because the tab's label also contains the count.
  const isFront = () => screen.getByRole('tab', { name: /^Cart/ }).getAttribute('aria-selected');
  expect(isFront()).toBe('false');
  // The time makes the parameter differ from the previous one, which is what brings the cart's tab
  // to the front.
  act(() => NavigationService.navigate('Cart', { shouldSetTabToMyCart: Date.now() }));
  expect(isFront()).toBe('true');
  screen.getByRole('textbox', { name: /Milk/ });
  expect(session.overlay.isOpen).toBe(false);
});

it('reports each visit, including a return from another page', async () => {
  const report = vi.spyOn(FAEventLogger, 'sendScreenViewEvent');
  await open();
  act(() => NavigationService.navigate('Checkout', { comeFrom: 'cart' }));
  act(() => NavigationService.goBack());
  // One report for opening the page and one for coming back. Leaving for the checkout adds none.
  expect(report).toHaveBeenCalledTimes(2);
});

it('waits for a quantity that is still being typed before checking out', async () => {
  await open();
  const button = screen.getByTestId('btnCheckOut');
  await waitFor(() => expect(button).toBeEnabled());
  const field = screen.getByRole<HTMLInputElement>('textbox', { name: /Milk/ });
  // Real focus is needed here, because a change event alone doesn't make the field the one being
  // edited.
  act(() => field.focus());
  fireEvent.change(field, { target: { value: '5' } });
  fireEvent.click(button);
  const total = screen.getByTestId('txtCartTotal');
  // Read right after the tap. When the total differs from this, the typed quantity has reached the
  // cart.
  const before = total.textContent;
  await waitFor(() => expect(total.textContent).not.toBe(before));
  const route = () => NavigationService.navigationRef.getCurrentRoute()?.name;
  // The first tap saved the quantity without leaving the page. It takes a second tap to check out.
  expect(route()).toBe('Cart');
  await waitFor(() => expect(button).toBeEnabled());
  fireEvent.click(button);
  await waitFor(() => expect(route()).toBe('Checkout'));
});

it('saves the last taps on a swiped line before the checkout opens', async () => {
  const session = await open('', false);
  const button = screen.getByTestId('btnCheckOut');
  await waitFor(() => expect(button).toBeEnabled());
  // Slow answers keep the change in flight when the checkout button is tapped right after it.
  shop.failure = 'delay=300&path=/entries';
  // Two buttons match for the milk. The second belongs to the controls that a swipe uncovers.
  const [, hidden] = screen.getAllByRole('button', { name: /^One more, .*Milk/ });
  fireEvent.click(hidden as HTMLElement);
  fireEvent.click(button);
  const route = () => NavigationService.navigationRef.getCurrentRoute()?.name;
  await waitFor(() => expect(route()).toBe('Checkout'));
  // 3 from the start plus one tap. Had the checkout opened without saving, it would still be 3.
  expect((await session.held())[MILK]).toBe(4);
});
