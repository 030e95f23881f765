import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import type { Members } from './members';

/** A member's saved cards and communication preferences. */
export function membershipRoutes(commerce: Hosts['commerce'], members: Members) {
  const platform = commerce.basePath(K7_SCHEMA);
  const { only } = members;

  platform.get(
    '/users/current/paymentdetails',
    only((c, { cards = [] }) => c.json({ payments: cards })),
  );
  platform.post(
    '/users/current/paymentdetails/setDefaultPaymentDetails',
    only((c, { cards = [] }) => {
      const id = c.req.query('paymentDetailsId');
      for (const card of cards) card.defaultPayment = card.id === id;
      return c.json({ paymentDetailsId: id });
    }),
  );
  platform.delete(
    '/users/current/paymentdetails/:id',
    only((c, member) => {
      member.cards = member.cards?.filter(({ id }) => id !== c.req.param('id'));
      return c.json({});
    }),
  );

  platform.patch(
    '/users/current',
    only(async (c, member) => {
      members.change(member, await c.req.json());
      return c.json({});
    }),
  );
}
