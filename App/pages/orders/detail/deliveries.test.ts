import { expect, it } from 'vitest';
import { deliveriesOf } from './deliveries';

it('lists products among those delivered unless the food bank gets all of them and has its own card', () => {
  const line = (code: string, purchasedQuantity: number, donationQuantity: number) => ({
    product: { code },
    quantity: purchasedQuantity + donationQuantity,
    purchasedQuantity,
    donationQuantity,
  });
  const [bought, shared, donated] = [line('milk', 1, 0), line('rice', 1, 2), line('noodles', 0, 3)];
  const entries = [bought, shared, donated];
  expect(deliveriesOf({ entries }, true)).toMatchObject({ own: [bought, shared], donated: [shared, donated] });
  expect(deliveriesOf({ entries }, false)).toMatchObject({ own: entries });
});
