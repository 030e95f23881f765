import type { Cart } from '../cart/carts';
import { inLanguage, type Language } from '../language';
import type { Text } from '../product/catalogue';
import { iconPath } from '../product/media';
import { money } from '../product/record';
import data from './data.json';
import { couponRecord, findCoupon } from './wallet';

interface BankOffer {
  uid: string;
  isBanner?: boolean;
  art: string;
  /** "COMBINABLE" for those that the cart page offers on a bank's day. */
  type?: string;
  value?: number;
  from?: number;
  /** What the numbers of the bank's cards begin with. */
  cards?: readonly string[];
  /** The ways to pay that it is for; without them, cards. */
  modes?: readonly string[];
  /** The programme that a card has to be signed up for. */
  programme?: string;
  name: Text;
  name2?: Text;
  description?: Text;
  promotionText?: Text;
}
export const bankOffers: readonly BankOffer[] = data.bankOffers;
const CARD = 'CreditCardFullMPGS';
/** Whether a cart can be paid like that with its bank's offer. */
export const goesWithOffer = ({ bankOffer }: Cart, mode?: string) =>
  (bankOffers.find(({ uid }) => uid === bankOffer)?.modes ?? [CARD]).includes(mode ?? '');

const isEnrolled = ({ owner }: Cart) =>
  owner?.profile.userGroups?.some(
    ({ uid, crmSegmentCodes }: { uid: string; crmSegmentCodes?: string[] }) =>
      uid === 'CF_ZEZAZ' && crmSegmentCodes?.includes('101'),
  ) ?? false;

export function bankOfferRecord(offer: BankOffer, cart: Cart, language: Language) {
  const { uid, isBanner = false, art, cards = [], programme, name, name2, description, promotionText } = offer;
  const isMember = (isBanner || programme !== undefined) && isEnrolled(cart);
  return {
    uid,
    isBanner,
    banner: { url: iconPath(art) },
    ...(inLanguage({ name, name2, description, promotionText }, language) as object),
    enabled: true,
    needEnrollment: Boolean(programme),
    isEnrolled: isMember,
    // The app shows a programme's offers to its members alone, and this one is to bring in others.
    subClubProgramName: isMember ? programme : undefined,
    type: offer.type ?? 'STANDARD',
    supportedPaymentModesCode: isBanner ? [] : (offer.modes ?? [CARD]),
    supportedBanks: cards.length
      ? [{ supportedCards: cards.map((bankIdentificationNumber) => ({ bankIdentificationNumber })) }]
      : [],
  };
}

/** Staff who pay with the card that they have linked pay less, until their allowance is used up. */
function staffDiscountOf({ owner, usesLinkedCard }: Cart, goods: number) {
  const { percent } = data.staffDiscount;
  return usesLinkedCard ? Math.min(owner?.staffAllowance ?? 0, Math.round(goods * percent) / 100) : 0;
}
const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

/** What a cart would lose if it was paid in another way: its bank's offer, or the discount for staff. */
export function lossesOf(cart: Cart, paymentMode?: string, usesLinkedCard = false) {
  const offer = bankOffers.find(({ uid }) => uid === cart.bankOffer);
  const losesOffer = offer && (!goesWithOffer(cart, paymentMode) || (offer.programme && !usesLinkedCard));
  const losesDiscount = cart.usesLinkedCard && cart.owner?.staffAllowance && !usesLinkedCard;
  return [...(losesOffer ? ['E130012'] : []), ...(losesDiscount ? ['E130013'] : [])];
}

/** What is left to pay, and what has paid the rest: first what lowers the price, then what is as good as money. */
export function paymentOf(cart: Cart, goods: number, fee: number, language: Language) {
  // One that asks for more goods counts again once they are there.
  const chosen = cart.codes.flatMap((code) => findCoupon(code) ?? []).filter(({ from = 0 }) => goods >= from);
  const promotions = chosen.filter(({ type }) => type === 'COUPON');
  const promotion = Math.min(goods, sum(promotions.map(({ value }) => value)));
  const offer = bankOffers.find(({ uid, from = 0 }) => uid === cart.bankOffer && goods >= from);
  const bank = Math.min(goods - promotion, offer?.value ?? 0);
  const staff = staffDiscountOf(cart, goods - promotion - bank);
  const price = goods - promotion - bank - staff + fee;

  const worth = sum(chosen.map(({ type, value }) => (type === 'COUPON' ? 0 : value)));
  const vouchers = Math.min(price, worth);
  const balance = Math.floor((cart.owner?.points ?? 0) / data.pointsPerDollar);
  const most = Math.min(balance, Math.floor(price - vouchers));
  const points = Math.min(cart.points ?? 0, most);
  const due = money(price - vouchers - points);
  const { promoNumber, name } = data.staffDiscount;
  const details = chosen.map((coupon) => couponRecord(coupon, language, cart.owner));
  return {
    totalPrice: money(price),
    amountToPay: due,
    cashOrCreditPaidPrice: due,
    orderDiscounts: money(promotion + bank + staff),
    ...(staff && { staffDiscount: money(staff) }),
    cashDiscount: money(vouchers + points),
    zuduVoucherAmount: money(worth),
    appliedVoucherDetails: details,
    appliedVouchers: details,
    appliedBankDayPromotions: offer ? [bankOfferRecord(offer, cart, language)] : [],
    maxAllowedPayWithPointAmount: money(most),
    payWithPoints: points * data.pointsPerDollar,
    payWithPointsMoneyValue: money(points),
    promotions: [
      ...promotions.map(({ voucherCode, value, name }) => ({
        couponCode: voucherCode,
        message: name[language],
        amount: money(value),
      })),
      ...(offer?.name2 ? [{ message: `${offer.name[language]}: ${offer.name2[language]}`, amount: money(bank) }] : []),
      // The app knows it by its number.
      ...(staff ? [{ promoNumber: String(promoNumber), message: name[language], amount: money(staff) }] : []),
    ],
  };
}
