import { NavigationContainer } from '@react-navigation/native';
import { render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { CartApi } from '@/services/cart/CartApi';
import CartActions from '@/store/cart/slice';
import { AppContext } from '@/utils/resume/AppContext';
import { BareStack } from '../../../tests/BareStack';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { editOf } from './rows/changeLine';
import { useCartRefresh } from './useCartRefresh';

const MILK = '301000';
const shop = openSandbox();
const queue = { addQueuedTask: () => '', clearQueuedTask() {} };

function Page() {
  useCartRefresh();
  return null;
}

function open(store: Awaited<ReturnType<typeof goShopping>>['store']) {
  render(
    <Provider store={store}>
      <AppContext value={{ appResumeFromBackgroundPrioritizedTasksListener: queue }}>
        <NavigationContainer>
          <BareStack.Navigator>
            <BareStack.Screen name="Cart" component={Page} />
          </BareStack.Navigator>
        </NavigationContainer>
      </AppContext>
    </Provider>,
  );
}

it('loads the cart once for a change that is saved on the page, and asks what is missing in stock', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
  const load = vi.spyOn(CartApi, 'getLatestCart');
  const check = vi.spyOn(CartApi, 'validateCart');
  open(store);
  await vi.waitFor(() => expect(check).toHaveBeenCalled());
  await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(3));
  const before = cart().currentCart.amountToPay?.value;
  load.mockClear();
  check.mockClear();

  const [line] = cart().currentCart.entries ?? [];
  store.dispatch(CartActions.saveCart({ editingQuantity: [editOf(line!, 3, false)], cameFrom: 'cart-list' }));
  await vi.waitFor(() => expect(check).toHaveBeenCalled(), { timeout: 5000 });
  expect(cart().currentCart.totalUnitCount).toBe(3);
  expect(cart().currentCart.amountToPay?.value).not.toBe(before);
  expect(load).toHaveBeenCalledTimes(1);
});

it.each([0, 2])(
  'shows what the whole cart costs after a change, also when %i loads fail',
  async (failures) => {
    const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
    open(store);
    const toPay = async () =>
      (await CartApi.getCart('current', cart().currentCart.code ?? '', { fields: 'FULL' })).amountToPay?.value;
    await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(3));
    const before = cart().currentCart.amountToPay?.value;

    const load = vi.spyOn(CartApi, 'getLatestCart');
    for (let times = 0; times < failures; times += 1) load.mockRejectedValueOnce({ message: 'Failed' });
    batchAddProduct({ data: { code: MILK } }, { itemCode: MILK, quantity: 3, hideMsg: true });
    await vi.waitFor(() => expect(cart().currentCart.totalUnitCount).toBe(3), { timeout: 5000 });
    const now = await toPay();
    expect(now).not.toBe(before);
    await vi.waitFor(() => expect(cart().currentCart.amountToPay?.value).toBe(now), { timeout: 12_000 });
  },
  20_000,
);
