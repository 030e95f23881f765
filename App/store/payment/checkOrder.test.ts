import { beforeEach, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { CartApi } from '@/services/cart/CartApi';
import { setErrorMessageList } from '@/services/http/errorMessages';
import type { ApiError } from '@/services/http/options';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import BaseActions from '../base/slice';
import CartActions from '../cart/slice';
import { dispatchAsync } from '../dispatchAsync';
import { handleValidationError } from './checkOrder';

const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
beforeEach(async () => {
  vi.restoreAllMocks();
  session = await goShopping(shop, { isMember: true, lines: { 301000: 2 } });
});

/** The refusal that the caller gets, and the number of messages shown to the shopper. */
async function validate() {
  const refusal = await dispatchAsync<ApiError | undefined>((resolve) =>
    CartActions.placeOrderValidate({ validation: 'CHECKOUT' }, () => resolve(undefined), resolve),
  );
  return [refusal ? handleValidationError(refusal) : 'valid', session.said.length];
}
const refuse = (...errors: [msgCode: string, args?: Record<string, string | number>][]) =>
  vi.spyOn(CartApi, 'validateCart').mockRejectedValue({
    message: 'Refused',
    data: {
      errors: errors.map(([msgCode, args = {}]) => ({
        msgCode,
        msgArgs: { entry: Object.entries(args).map(([key, value]) => ({ key, value })) },
      })),
    },
  });
const gift = { freeItemQty: 1, availableAmount: 0, productCode: '7' };
const set = (config: Record<string, boolean>) => session.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
const ofKind = (cartUsage: string) =>
  session.dispatch(CartActions.setCurrentCart({ ...session.cart().currentCart, cartUsage }));

it('accepts a valid cart', async () => expect(await validate()).toEqual(['valid', 0]));

it('accepts a valid cart although the first answer is lost', async () => {
  shop.failure = 'status=502&path=/validate&times=1';
  expect(await validate()).toEqual(['valid', 0]);
});

it.each<[usage: string, code: string, told: unknown, said: number]>([
  ['STANDARD', 'E119002', ['E119002'], 0],
  ['STANDARD', 'E110001', ['E110001', ['7']], 0],
  ['STANDARD', 'E119015', undefined, 1],
  ['STANDARD', 'E110005', undefined, 1],
  ['EXPRESS', 'E119015', ['E119015'], 0],
  ['ADDITIONAL_ORDER', 'E110001', ['E110001'], 0],
])(
  'passes the refusal of a %s cart with %s to the checkout, or shows a message',
  async (usage, code, passedRefusal, messageCount) => {
    ofKind(usage);
    refuse([code, { productCode: '7' }]);
    expect(await validate()).toEqual([passedRefusal, messageCount]);
    if (usage !== 'STANDARD') expect(session.cart().validateCartResponse).toMatchObject([{ msgCode: code }]);
  },
);

it('shows the minimum amount for an order', async () => {
  setErrorMessageList([{ category: 'HYBRIS', messageCode: 'E110005', message: 'You need {{amount}} or more.' }]);
  refuse(['E110005', { formattedAmount: '$50.00' }]);
  await validate();
  expect(session.said).toEqual(['You need $50.00 or more.']);
});

it.each<[usage: string, code: string, args: Record<string, string>, times: number]>([
  ['STANDARD', 'E140005', {}, 1],
  ['STANDARD', 'E110005', {}, 1],
  // The product is not available with this delivery method.
  ['STANDARD', 'E110032', { productCode: '7' }, 1],
  ['STANDARD', 'E999999', {}, 0],
  // The cart page does not show this cart.
  ['ADDITIONAL_ORDER', 'E140005', {}, 0],
])('after a %s cart was refused with %s %o, the cart opens %i times', async (usage, code, args, times) => {
  ofKind(usage);
  const popTo = vi.spyOn(NavigationService, 'popTo').mockReturnValue(undefined);
  refuse([code, args]);
  expect(await validate()).toEqual([undefined, 1]);
  expect(popTo.mock.calls).toEqual(Array(times).fill(['Cart']));
});

it.each([
  [{ key: '1', name: 'Checkout' as const }, 1],
  [{ key: '1', name: 'Cart' as const }, 0],
])('after a refused addition to an order, goes back only from the checkout: %o', async (front, times) => {
  ofKind('ADDITIONAL_ORDER');
  vi.spyOn(NavigationService.navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(NavigationService.navigationRef, 'getCurrentRoute').mockReturnValue(front);
  const goBack = vi.spyOn(NavigationService, 'goBack').mockReturnValue(undefined);
  refuse(['E140005']);
  await validate();
  expect(goBack).toHaveBeenCalledTimes(times);
});

it('reloads the timeslots when the chosen one is no longer available', async () => {
  session.dispatch(CartActions.setTimeslotId('gone'));
  refuse(['E119006']);
  await validate();
  await vi.waitFor(() => expect(session.cart().timeslotList).toHaveLength(3));
  expect(session.cart().timeslotId).not.toBe('gone');
});

it.each([
  ['all gone', 0, ['E119015', ['7']]],
  ['some left', 2, undefined],
])('checks whether free gifts have run out: %s', async (_, availableAmount, expectedResult) => {
  session.dispatch(BaseActions.getBuConfigFromCmsSuccess({ CHECKOUT: { ENABLE_FREEBIE_QUANTITY: true } }));
  refuse(['E119015'], ['E110001', { ...gift, availableAmount }]);
  expect((await validate())[0]).toEqual(expectedResult);
});

it('passes the whole refusal to the layout that shows it in the cart', async () => {
  set({ ENABLE_CCS_LAYOUT: true });
  refuse(['E110005']);
  expect(await validate()).toEqual([[{ errors: [expect.objectContaining({ msgCode: 'E110005' })] }], 0]);
});
