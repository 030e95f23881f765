import { offerText } from '../../App/utils/money';
import type { Member } from '../account/members';
import type { Cart } from '../cart/carts';
import data from '../checkout/offers/data.json';
import { daysUntil, localTime, daysAfterOpening } from '../clock';
import type { Language } from '../language';
import orders from '../orders/data.json';
import { stripBpPrefix, type Text } from '../product/catalogue';
import type { Limits } from './goods';
import { pointsOf, takePoints } from './points';

export interface Coupon extends Limits {
  voucherCode: string;
  /** E-coupons have a name of their own beside the code that they are used by. */
  code?: string;
  type: string;
  voucherType?: string;
  source?: string;
  value: number;
  /** What the goods have to cost. */
  from?: number;
  name: Text;
  description: Text;
  terms?: Text;
  onlineExclusive?: boolean;
  status?: string;
  /** The days on which it can still be used when the shop opens, that day included. */
  daysLeft?: number;
  /** A code to type in, or an offer for every cart: no member has it in the wallet. */
  isTyped?: boolean;
  isOffered?: boolean;
  /** Applied by the shop itself while no other promotion is chosen. */
  isAutomatic?: boolean;
  /** Free to collect; in the wallet once a member has collected it. */
  collect?: Collectable;
}
interface Collectable {
  kind: string;
  banner: string;
  /** What is on it. */
  product?: string;
  /** Its places on the home page and on the coupons' own. */
  homePage?: number;
  feature?: number;
  daysOld?: number;
  /** The last one went just now. */
  isGone?: boolean;
}
export const coupons: readonly Coupon[] = data.coupons;
/** All that there are, and the e-vouchers that a member has bought. */
const couponsFor = (owner?: Member) => [...coupons, ...(owner?.vouchers ?? [])];
export const findCoupon = (code: string, owner?: Member) =>
  couponsFor(owner).find((coupon) => [coupon.voucherCode, coupon.code].includes(code.toUpperCase()));

const isOwn = ({ isTyped, isOffered }: Coupon) => !isTyped && !isOffered;

const collected = new WeakMap<Member, readonly string[]>();
export const hasCollected = ({ voucherCode }: Coupon, owner?: Member) =>
  owner !== undefined && collected.get(owner)?.includes(voucherCode) === true;
export const collect = ({ voucherCode }: Coupon, owner: Member) =>
  void collected.set(owner, [...(collected.get(owner) ?? []), voucherCode]);

const endOf = ({ daysLeft = 365 }: Coupon) => daysAfterOpening(daysLeft);
export const isOver = (coupon: Coupon) => daysUntil(endOf(coupon)) <= 0;

/** What members have paid with already. */
const used = new WeakMap<Member, readonly string[]>();
export function statusOf(coupon: Coupon, owner?: Member) {
  if (coupon.collect && !hasCollected(coupon, owner)) return 'INVALID';
  // Thank-you gifts and refunds are for earlier orders.
  if (coupon.type === 'VOUCHER' && owner?.isNew && coupons.includes(coupon)) return 'INVALID';
  if (owner && used.get(owner)?.includes(coupon.voucherCode)) return 'REDEEMED';
  return isOver(coupon) ? 'EXPIRED' : (coupon.status ?? 'READY');
}

export function isReady(code: string, owner?: Member) {
  const coupon = findCoupon(code, owner);
  return coupon !== undefined && statusOf(coupon, owner) === 'READY';
}

type Stamps = readonly { code: string; balance: number }[];

/** Adds the stamps of a purchase, and a point for each dollar that the goods have cost. Tells how many points. */
export function earn(owner: Member, goods: number, stamps: Stamps) {
  const points = Math.floor(goods);
  owner.points = (owner.points ?? 0) + points;
  for (const { code, balance } of stamps)
    owner.stamps = { ...owner.stamps, [code]: (owner.stamps?.[code] ?? 0) + balance };
  return points;
}

interface Paid {
  goods: number;
  coupons: readonly { coupon: Coupon; amount: number }[];
  vouchers: Paid['coupons'];
  points: number;
  staff: number;
  stamps: Stamps;
}

const suppliers: Readonly<Record<string, { hasDocument: boolean } | undefined>> = orders.voucherSuppliers;
const ABOUT = { EN: 'e-voucher for our stores and our online shop', ZT: '門市及網店通用電子禮券' };

/** One for each piece. Those of some suppliers are documents, and are at the order. */
const vouchersIn = ({ code, lines }: Cart): Coupon[] =>
  lines
    .filter(({ product }) => product.delivery === 'voucher' && !suppliers[stripBpPrefix(product.code)]?.hasDocument)
    .flatMap(({ product, quantity }) => Array.from({ length: quantity }, () => product))
    .map(({ name, price }, at) => ({
      voucherCode: `EV${code}${at + 1}`,
      type: 'VOUCHER',
      source: 'GIT',
      value: price,
      name,
      description: ABOUT,
      // A year from today.
      daysLeft: 365 - daysUntil(daysAfterOpening(0)),
    }));

/** A cart can also hold codes that have taken nothing off: it has become too small for one, or there was nothing left to pay. */
const codesIn = ({ coupons, vouchers }: Paid) =>
  [...coupons, ...vouchers].flatMap(({ coupon, amount }) => (amount > 0 ? coupon : []));

/** Whether a member still has what a part of an order is paid with: another order can have taken it since. */
export const canSpend = (owner: Member, bill: Paid) =>
  bill.points * data.pointsPerDollar <= pointsOf(owner) &&
  bill.staff <= (owner.staffAllowance ?? 0) &&
  !codesIn(bill).some(({ voucherCode }) => used.get(owner)?.includes(voucherCode));

/** Removes the coupons, points and allowance that an order was paid with, and adds what it has brought. */
export function spend(cart: Cart, owner: Member, bill: Paid) {
  const { goods, points, staff, stamps } = bill;
  const own = codesIn(bill)
    .filter(isOwn)
    .map(({ voucherCode }) => voucherCode);
  owner.vouchers = [...(owner.vouchers ?? []), ...vouchersIn(cart)];
  used.set(owner, [...(used.get(owner) ?? []), ...own]);
  owner.staffAllowance = (owner.staffAllowance ?? 0) - staff;
  takePoints(owner, points * data.pointsPerDollar);
  earn(owner, goods, stamps);
}

export function couponRecord(coupon: Coupon, language: Language, owner?: Member) {
  const { voucherCode, code = voucherCode, type, value, name, description, onlineExclusive = false } = coupon;
  const end = endOf(coupon);
  return {
    id: String(couponsFor(owner).indexOf(coupon) + 1),
    voucherCode,
    code,
    type,
    voucherType: coupon.voucherType ?? (isOwn(coupon) ? type : 'PROMOTION'),
    voucherSourceType: coupon.source ?? 'HYBRIS',
    name: name[language],
    description: description[language],
    terms: coupon.terms?.[language],
    value,
    // The names of coupons include their value.
    ...(type !== 'COUPON' && { valueFormatted: offerText(value) }),
    currency: { symbol: '$' },
    status: statusOf(coupon, owner),
    startDate: localTime(daysAfterOpening(-10)),
    endDate: localTime(end - 1000),
    remainingDay: Math.max(0, daysUntil(end)),
    onlineExclusive,
    assignedToCustomer: isOwn(coupon),
  };
}

/** What a member has in the wallet. */
export const walletOf = (owner: Member, language: Language) =>
  couponsFor(owner)
    .filter((coupon) => isOwn(coupon) && statusOf(coupon, owner) !== 'INVALID')
    .map((coupon) => couponRecord(coupon, language, owner));
