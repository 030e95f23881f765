/*
 * Lets members pay part of an order with points from their bank. Every request about points names
 * an order that takes them, and `forOrderPaidByCard` looks it up together with the member's
 * account. A member first verifies a mobile number with a one-time code, after which
 * `forLinkedAccount` opens the routes that show the limits and redeem points. The balance and the
 * verification belong to the member, while the tries and the redemption belong to the order. Both
 * are kept in memory, starting from the values in the data file.
 */
import type { Context, Hono } from 'hono';
import { K7_SCHEMA } from '../../App/config/schemas';
import { CODE } from '../account/howToLogIn';
import type { Member, Members } from '../account/members';
import { billOf } from '../cart/bill';
import { refuse } from '../cart/lines';
import type { OrderBook, Order } from '../orders/orderBook';
import { sendImage } from '../product/media';
import data from './data.json';

/**
 * Exactly eight digits: spaces or a country code make the number invalid.
 */
const MOBILE = /^\d{8}$/;

/** A member's points at the bank. */
interface Account {
  /**
   * Counted in points, not in money. `data.pointIsWorth` converts between the two.
   */
  balance: number;
  eVouchers: number;
  /** Whether the bank has verified their mobile number. */
  isKnown: boolean;
}
/** The state of an order's payment with points. */
interface Progress {
  /** How many more times a code can be entered. */
  tries: number;
  /**
   * Set by `redeem`, and checked by `forLinkedAccount` before it shows limits or redeems.
   */
  isRedeemed?: boolean;
}

const VOUCHER = [320, 120];
const voucher = (amount: string) => `
  <rect width="320" height="120" rx="12" fill="#3F5AB5"/><path d="M224 8v104" stroke="#fff" stroke-width="2" stroke-dasharray="5 6"/>
  <text x="112" y="74" font-size="40" font-weight="700" fill="#fff">$${amount}</text>
  <circle cx="272" cy="60" r="24" fill="#FFC400"/><path d="M262 60l8 8 13-16" stroke="#3E3E3E" stroke-width="5" fill="none"/>`;

/** The bank whose card holders can pay part of an order with points. */
export function bankPointRoutes(commerce: Hono, members: Members, orderBook: OrderBook) {
  const accounts = new Map<Member, Account>();
  const orders = new Map<Order, Progress>();
  // The account is created at the first request and stored at once, so that later changes to the
  // balance, vouchers and verification are made to the object that the next request gets.
  const accountOf = (member: Member) => {
    const account = accounts.get(member) ?? { balance: data.balance, eVouchers: data.eVouchers, isKnown: false };
    accounts.set(member, account);
    return account;
  };
  const path = `${K7_SCHEMA}/users/:user/citiPayWithPoints`;

  type Asked = Partial<Record<'mobile' | 'otpCode', string>> & { transactionAmount?: number; giveEVoucher?: boolean };
  type Answer = (c: Context, about: { account: Account; order: Order; asked: Asked }) => Response;
  /** Restricts a route to orders that were paid with one of the bank's cards. */
  const forOrderPaidByCard = (handle: Answer) =>
    members.only(async (c, member) => {
      // A GET request has its order code in the query, the others in a JSON body.
      const params = c.req.method === 'GET' ? c.req.query() : await c.req.json<Asked & { orderCode?: string }>();
      const order = orderBook.find(member, params.orderCode ?? '');
      // An order that isn't found gets the same refusal as one that doesn't take points.
      return order?.takesBankPoints
        ? handle(c, { account: accountOf(member), order, asked: params })
        : refuse(c, { msgCode: 'E115030' });
    });
  // Both limits are amounts of money. If a point were worth 0.01, a balance of 5,000 would allow
  // 50 of an order of 80, but only 30 of an order of 30. With few points the upper limit can be
  // below the lower one, and then no amount is accepted.
  const boundsOf = ({ balance }: Account, { cart }: Order) =>
    [data.least, Math.min(billOf(cart).due, balance * data.pointIsWorth)] as const;

  // The path admits only digits before the extension, and these become the text of the drawing:
  // `50.svg` shows $50.
  commerce.get('/medias/bank-offers/:amount{\\d+\\.svg}', (c) =>
    sendImage(c, voucher(c.req.param('amount').replace('.svg', '')), VOUCHER),
  );
  commerce.get(
    `${path}/isFirstTimeUser`,
    forOrderPaidByCard((c, { account }) => c.json({ isFirstTimeUser: !account.isKnown })),
  );
  commerce.post(
    `${path}/getOTP`,
    forOrderPaidByCard((c, { order, asked }) => {
      if (!MOBILE.test(asked.mobile ?? '')) return refuse(c, { msgCode: 'E1190228' });
      // Asking for another code keeps the number of tries that are left, so it can't be used to
      // start counting again.
      orders.set(order, { tries: orders.get(order)?.tries ?? data.triesForCode });
      return c.json({ status: 'SENT' });
    }),
  );
  commerce.post(
    `${path}/verifyOTP`,
    forOrderPaidByCard((c, { account, order, asked }) => {
      const progress = orders.get(order);
      // No progress means that no code has been requested for this order.
      if (!progress) return refuse(c, { msgCode: 'E115017' });
      if (progress.tries <= 0) return refuse(c, { msgCode: 'E1190229' });
      if (asked.otpCode === CODE) {
        // This is stored for the member, so their other orders need no code afterwards. The right
        // code doesn't use up a try.
        account.isKnown = true;
        return c.json({ status: 'VERIFIED' });
      }
      // With two tries left, a wrong code leaves one and returns E1190330. With one left, it
      // leaves none and returns E1190229, as does each later attempt.
      progress.tries -= 1;
      return refuse(c, { msgCode: progress.tries ? 'E1190330' : 'E1190229' });
    }),
  );
  const forLinkedAccount = (handle: Answer) =>
    forOrderPaidByCard((c, given) => {
      if (!given.account.isKnown) return refuse(c, { msgCode: 'E115017' });
      return orders.get(given.order)?.isRedeemed ? refuse(c, { msgCode: 'E115031' }) : handle(c, given);
    });
  commerce.get(
    `${path}/redemptionInfo`,
    forLinkedAccount((c, { account, order }) => {
      const [minimumMoneyToRedeem, maximumMoneyToRedeem] = boundsOf(account, order);
      return c.json({
        availablePointBalance: account.balance,
        minimumMoneyToRedeem,
        maximumMoneyToRedeem,
        programConversionRate: data.pointIsWorth,
        targetAmount: data.eVoucherFrom,
        personalQuota: account.eVouchers,
        voucherAmount: data.eVoucherFrom,
      });
    }),
  );
  commerce.post(
    `${path}/redeem`,
    forLinkedAccount((c, { account, order, asked: { transactionAmount = 0, giveEVoucher } }) => {
      const [least, most] = boundsOf(account, order);
      // The whole condition is negated, so that text that isn't a number is refused too. Both
      // comparisons are false for it, and a check for being too low or too high would let it pass.
      if (!(transactionAmount >= least && transactionAmount <= most)) return refuse(c, { msgCode: 'E115032' });
      // Asking for a voucher with too small an amount is no error: the points are redeemed without
      // one.
      const earns = giveEVoucher && transactionAmount >= data.eVoucherFrom;
      if (earns && !account.eVouchers) return refuse(c, { msgCode: 'E115036' });
      // At 0.01 for a point, an amount of 50 takes 5,000 points. Rounding keeps the balance a
      // whole number. The account changes only from here on, after all refusals.
      const redeemedPoint = Math.round(transactionAmount / data.pointIsWorth);
      account.balance -= redeemedPoint;
      if (earns) account.eVouchers -= 1;
      orders.set(order, { tries: data.triesForCode, isRedeemed: true });
      return c.json({ maskedCardNumber: '****0106', redeemedPoint, transactionAmount });
    }),
  );
}
