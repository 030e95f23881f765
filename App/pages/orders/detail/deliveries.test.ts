import { expect, it } from 'vitest';
import { deliveriesOf } from './deliveries';

it('lists products among those delivered only if the food bank does not get all of them', () => {
  const line = (code: string, purchasedQuantity: number, donationQuantity: number) => ({
    product: { code },
    quantity: purchasedQuantity + donationQuantity,
    purchasedQuantity,
    donationQuantity,
  });
  const [bought, shared, donated] = [line('milk', 1, 0), line('rice', 1, 2), line('noodles', 0, 3)];
  expect(deliveriesOf({ entries: [bought, shared, donated] })).toMatchObject({
    own: [bought, shared],
    donated: [shared, donated],
  });
});
