import { beforeEach, expect, it, vi } from 'vitest';
import { CartApi } from '@/services/cart/CartApi';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { chooseTimeslot, timeslotText } from '@/store/delivery/chosenTimeslot';
import { cncDeliveryMode } from '@/utils/cart/modes';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { changePickUpMode, loadTimeslots, revalidateDelivery } from './delivery';

const { expressPickUp, standardPickUp, homeDelivery } = cncDeliveryMode;
const [MILK, POTATOES] = ['301000', '104600'];
const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
const cart = () => session.cart();
const reload = () =>
  new Promise<void>((onFinally) =>
    session.dispatch(CartActions.getLatestCart({ onSuccess: loadTimeslots, onFinally })),
  );
const removedCodes = () => cart().currentCart.removedEntries?.map(({ product }) => product?.code);

beforeEach(async () => {
  session = await goShopping(shop, { isMember: true, lines: { [MILK]: 1, [POTATOES]: 1 } });
  session.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CCS_LAYOUT: true } }));
  await new Promise<void>((resolve) =>
    session.dispatch(CartActions.setPickUpStore({ storeId: 'LM101', pickupExpressEligible: true }, resolve)),
  );
  await new Promise<void>(revalidateDelivery);
  await reload();
  await vi.waitFor(() => expect(cart().timeslotId).toBeTruthy());
});

it('selects a day of the chosen pick-up method, and restores products that it makes available', async () => {
  const today = cart().timeslotId;
  expect(removedCodes()).toEqual([POTATOES]);
  changePickUpMode(standardPickUp, () => void reload());
  await vi.waitFor(() => expect(cart().currentCart.deliveryMode?.code).toBe(standardPickUp));
  await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(2));
  expect([removedCodes(), cart().timeslotId === today]).toEqual([[], false]);
  expect(timeslotText(cart().timeslotList?.[1]?.value?.slots?.[0])).toContain('10:00 - 21:00');
});

it('sends the store only for a pick-up cart', async () => {
  const asked = async () => {
    shop.requests.length = 0;
    await new Promise<void>(revalidateDelivery);
    return (await session.changes()).map(([, body]) => (body as { storeId?: string }).storeId);
  };
  expect(await asked()).toEqual(['LM101']);
  await new Promise<void>((resolve) => session.dispatch(CartActions.setDeliveryAddress({ id: '8800001' }, resolve)));
  expect([cart().currentCart.pickupStore?.name, await asked()]).toEqual(['LM101', [undefined]]);
});

it('keeps a new store for which the answer is still on its way when the shopper returns to the cart', async () => {
  const { setDeliveryMode } = CartApi;
  let answer = () => {};
  const isAnswered = new Promise<void>((resolve) => (answer = resolve));
  vi.spyOn(CartApi, 'setDeliveryMode').mockImplementationOnce(async (...change) => {
    await setDeliveryMode(...change);
    await isAnswered;
  });
  const store = { storeId: 'LM205', pickupExpressEligible: true };
  const chosen = new Promise<void>((resolve) => session.dispatch(CartActions.setPickUpStore(store, resolve)));
  await shop.rest();
  await new Promise<void>(revalidateDelivery);
  answer();
  await chosen;
  expect(cart().currentCart.pickupStore?.name).toBe('LM205');
});

it.each(['before and since', 'since'])('keeps a new store if the cart has failed to load %s', async (when) => {
  if (when !== 'since') {
    vi.spyOn(CartApi, 'getCartMini').mockRejectedValueOnce({ message: '' });
    await new Promise<unknown>((end) => session.dispatch(CartActions.addProduct({ itemCode: MILK, quantity: 1 }, end)));
  }
  vi.spyOn(CartApi, 'getCart').mockRejectedValueOnce({ message: '' });
  const store = { storeId: 'LM205', pickupExpressEligible: true };
  await new Promise<void>((resolve) => session.dispatch(CartActions.setPickUpStore(store, resolve)));
  await new Promise<void>(revalidateDelivery);
  await reload();
  expect(cart().currentCart.pickupStore?.name).toBe('LM205');
});

it('keeps home delivery, chosen while the check of the previous pick-up store was still on its way', async () => {
  session.dispatch(CartActions.setCurrentDeliveryMode(homeDelivery));
  const { getDeliverymodeWithRestoreFulfillment: sendCheck } = CartApi;
  let arrive = () => {};
  const hasArrived = new Promise<void>((resolve) => (arrive = resolve));
  vi.spyOn(CartApi, 'getDeliverymodeWithRestoreFulfillment').mockImplementationOnce(async (...check) => {
    await hasArrived;
    return sendCheck(...check);
  });
  const checked = new Promise<void>(revalidateDelivery);
  const chosen = new Promise<void>((resolve) =>
    session.dispatch(CartActions.setDeliveryAddress({ id: '8800001' }, resolve)),
  );
  await shop.rest();
  arrive();
  await Promise.all([checked, chosen]);
  const { deliveryMode } = await CartApi.getCart('current', cart().currentCart.code ?? '', { fields: 'FULL' });
  expect(deliveryMode?.code).toBe(homeDelivery);
});

it('keeps the delivery time while the cart changes to a pick-up store, whose times have already arrived', async () => {
  const deliver = () =>
    new Promise<void>((resolve) => session.dispatch(CartActions.setDeliveryAddress({ id: '8800001' }, resolve)));
  await deliver();
  await reload();
  await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(3));
  const evening = cart().timeslotList?.[1]?.value?.slots?.at(-1) ?? {};
  chooseTimeslot(evening);

  const answerCart = shop.hold(`carts/${cart().currentCart.code}?`);
  const store = { storeId: 'LM101', pickupExpressEligible: true };
  const chosen = new Promise<void>((resolve) => session.dispatch(CartActions.setPickUpStore(store, resolve)));
  await vi.waitFor(() => expect(shop.requests.at(-1)?.url).toContain('?fields=FULL'));
  loadTimeslots();
  await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(2));
  expect(session.said).toEqual([]);
  answerCart();
  await chosen;

  await deliver();
  await reload();
  await vi.waitFor(() => expect(cart().timeslotId).toBe(evening.id));
});

it('selects the available day of a store that offers only one pick-up method, and leaves the other day empty', async () => {
  // This store only hands over products that it has in stock.
  await new Promise<void>((resolve) =>
    session.dispatch(CartActions.setPickUpStore({ storeId: 'LM205', pickupExpressEligible: true }, resolve)),
  );
  await reload();
  await vi.waitFor(() =>
    expect(cart().timeslotList).toEqual([expect.objectContaining({ key: expect.any(String) }), {}]),
  );
  expect(cart().timeslotId).toBe(cart().timeslotList?.[0]?.value?.slots?.[0]?.id);
});

it.each([
  ['code=E110030', 0],
  ['lost=1', 1],
])('shows why the pick-up method was not changed (%s), and reloads if that is uncertain', async (how, times) => {
  const refresh = vi.fn();
  const days = cart().timeslotList;
  shop.failure = `${how}&path=/stockFulfillment`;
  changePickUpMode(standardPickUp, refresh);
  expect(cart().timeslotList).toBeNull();
  await vi.waitFor(() => expect(session.said).toHaveLength(1));
  expect(cart().timeslotList).toEqual(days);
  expect(refresh).toHaveBeenCalledTimes(times);
  expect(cart().currentCart.deliveryMode?.code).toBe(expressPickUp);
});
