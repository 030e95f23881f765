import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setPopupOpener, type PopupOptions } from '@/components/popup/Popup';
import { SheetHost } from '@/components/sheet/SheetHost';
import { CartApi } from '@/services/cart/CartApi';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { AppContext } from '@/utils/resume/AppContext';
import { TestIds } from '@/utils/testIds';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { goShopping } from '../../../../tests/shopper';
import { TestProviders } from '../../../../tests/TestProviders';
import ExpressCart from './ExpressCart';

const MILK = '301000';
const OATS = '902600';
/** Delivery methods of a product that only the express shop delivers. */
const BY_RIDER = { zuduCountryDeliveryModeMap: [{ value: { zoneDeliveryModes: [{ type: 'HOME_EXPRESS' }] } }] };
const shop = openSandbox();
const queue = { addQueuedTask: () => '', clearQueuedTask() {} };
const texts = [
  { messageCode: 'E119006', heading: 'Full today' },
  { messageCode: 'E119016', heading: 'Full on both days' },
  { messageCode: 'E119015', heading: 'Closed' },
];
let messages: unknown[];

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const at = (time: string) => vi.setSystemTime(`2027-02-05T${time}+08:00`);

/** Opens the express cart of a member who has milk in it, and oats in the usual cart. */
async function open({ time = '15:00:00', quota = '', failure = '', config = {} } = {}) {
  at(time);
  const { store, cart } = await goShopping(shop, { isMember: true, lines: { [OATS]: 1 } });
  store.dispatch(BaseActions.setErrorMessage(texts));
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  // The tutorial would open after a while, and is not tested here.
  store.dispatch(CartActions.setShowSwipeAndEditTutorial(false));
  await dispatchAsync((resolve, reject) => CartActions.getExpressCart({}, () => resolve(), reject));
  await CartApi.addBatchProduct('current', cart().currentCart.code ?? '', [{ product: { code: MILK }, quantity: 1 }]);
  const { fetch } = shop.commerce;
  shop.commerce.fetch = (request, ...rest) => {
    request.headers.set('Cookie', `sandbox-quota=${quota}`);
    return fetch(request, ...rest);
  };
  shop.failure = failure;
  messages = [];
  setPopupOpener((_, { title }: PopupOptions & { title?: unknown }) => {
    messages.push(title);
    return { show() {}, hidden() {}, isOpen: () => false };
  });
  render(
    <TestProviders store={store}>
      <AppContext value={{ appResumeFromBackgroundPrioritizedTasksListener: queue }}>
        <SheetHost>
          <Screens of={{ ExpressCart }} />
        </SheetHost>
      </AppContext>
    </TestProviders>,
  );
  await screen.findByText(/Fresh Milk/);
  await act(() => shop.rest());
  return { store, cart };
}

it.each([
  ['while the store is open', {}, []],
  ['within the hour before opening', { time: '09:10:00' }, []],
  ['when it has closed', { time: '22:00:00' }, ['Closed']],
  ['when riders are fully booked today', { quota: 'today' }, ['Full today']],
  ['when riders are fully booked tomorrow too', { quota: 'tomorrow' }, ['Full on both days']],
  // The checkout checks this again.
  ['when the answer is lost', { failure: 'lost=1&path=/validate' }, []],
])('says once if the cart cannot be delivered now: %s', async (_, day, told) => {
  await open(day);
  expect(messages).toEqual(told);
});

it('says when the store closes while the cart is open', async () => {
  await open({ time: '21:59:57' });
  expect(messages).toEqual([]);
  at('22:00:00');
  await vi.waitFor(() => expect(messages).toEqual(['Closed']), 6000);
});

it('neither shows nor changes the usual cart when the shopper switches to it', async () => {
  const { cart } = await open();
  shop.requests.length = 0;
  await act(() => dispatchAsync((onFinally) => CartActions.getLatestCart({ onFinally })));
  await act(() => shop.rest());
  expect(cart().currentCart).toMatchObject({ cartUsage: 'STANDARD', totalUnitCount: 1 });
  expect(screen.queryByTestId(TestIds.viewCartProduct)).toBeNull();
  expect(shop.requests.filter(({ url }) => url.includes('cartUsages=EXPRESS'))).toEqual([]);
});

it('shows a chosen gift only in its section, and no tags about standard delivery', async () => {
  const config = { ENABLE_CCS_LAYOUT: true, ENABLE_SHOPPING_CART_FREE_GIFT_SECTION: true };
  const { store, cart } = await open({ config });
  const [gift = {}] = cart().currentCart.gwpPrintMessages ?? [];
  await act(() => dispatchAsync((resolve, reject) => CartActions.selectFreeGift(gift, () => resolve(), reject)));
  await screen.findByText('Free gifts (1)');
  expect(screen.getAllByText(/Fresh Milk/)).toHaveLength(1);

  const entries = cart().currentCart.entries?.map((line) => ({ ...line, product: { ...line.product, ...BY_RIDER } }));
  act(() => void store.dispatch(CartActions.setCurrentCart({ ...cart().currentCart, entries })));
  expect(screen.queryByText('In stores only')).toBeNull();
});

it('shows only the alert that loads the next cart if a gift is chosen in one that no longer exists', async () => {
  await open({ config: { ENABLE_SHOPPING_CART_FREE_GIFT_SECTION: true } });
  fireEvent.click(screen.getByRole('button', { name: /^Free gifts/ }));
  shop.failure = 'code=E111033&path=/freegifts';
  fireEvent.click(screen.getByRole('checkbox', { name: /Fresh Milk/ }));
  await act(() => shop.rest());
  expect(messages).toHaveLength(1);
});
