import { expect, it } from 'vitest';
import type { QueuedChange } from '../quantitiesSlice';
import { planAdd } from './plan';

const saw = (quantity: number, free: number, to: number) => ({ from: { quantity, free }, by: to - quantity });

it.each<[string, Pick<QueuedChange, 'from' | 'by'>, held: number, heldFree: number, total: number]>([
  ['what the shopper chose, even if another phone has added more', saw(1, 0, 2), 5, 0, 2],
  ['more than the cart holds, if the shopper had not seen that', { by: 1 }, 5, 0, 6],
  ['the chosen quantity plus a free item that came with an earlier tap', saw(2, 0, 3), 3, 1, 4],
  ['no further item if that free one was already on the stepper', saw(3, 0, 4), 3, 1, 4],
  ['fewer by the free item that an earlier tap has removed', saw(3, 2, 4), 2, 1, 3],
  ['what the shopper chose, if both taps remove items', saw(3, 2, 2), 2, 1, 2],
  ['nothing once the product is removed, not even free items', saw(2, 0, 0), 3, 1, 0],
])('the cart gets %s', (_, change, quantity, autoAddedQuantity, total) => {
  const queued = { ...change, id: 1, cart: { user: 'anonymous' }, code: '7', repeatable: 0 };
  const tap = () => ({ request: { itemCode: '7', quantity: 1 }, context: {} });
  expect(planAdd({ ...queued, tap }, [{ product: { code: '7' }, quantity, autoAddedQuantity }]).total).toBe(total);
});
