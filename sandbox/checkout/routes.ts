import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import { cartRecord } from '../cart/record';
import type { Carts } from '../cart/routes';
import { inLanguage, languageOf } from '../language';
import data from './data.json';

/** What the checkout shows beside the cart itself. */
export function checkout({ commerce }: Hosts, members: Members, { all }: Carts) {
  const shop = commerce.basePath(K7_SCHEMA);

  // The older platform knows members by their device, has one cart for each, and names some sums in its own way.
  shop.get('/cart', (c) => {
    const member = members.ofDevice(c.req.header('x-session-token'));
    const [cart] = member ? all.ofMember(member, 'STANDARD') : [];
    if (!cart) return c.json({});
    const { appliedVouchers, rewardLoyaltyPoints, ...record } = cartRecord(cart, languageOf(c));
    return c.json({
      ...record,
      subTotalCart: record.subTotal,
      totalPriceWithoutShippingFee: record.subTotal,
      totalEarnedPoints: rewardLoyaltyPoints,
      voucherInfos: appliedVouchers,
      deliveries: [{ type: 'ROZORAVO', entries: record.entries }],
      outOfStockEntries: [],
      insufficientEntries: [],
      supplier: [],
    });
  });
  shop.get('/checkouttnc', (c) => c.json(inLanguage(data.terms, languageOf(c)) as object));

  shop.get('/cms/pages', (c, next) => {
    if (c.req.query('pageLabelOrId') !== '/checkout') return next();
    const slots = Object.entries(inLanguage(data.recycling, languageOf(c)) as object);
    return c.json({
      contentSlots: {
        contentSlot: slots.map(([position, component]) => ({ position, components: { component: [component] } })),
      },
    });
  });
}
