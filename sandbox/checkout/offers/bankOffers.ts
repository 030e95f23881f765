import type { Cart } from '../../cart/carts';
import { inLanguage, type Language } from '../../language';
import type { Text } from '../../product/catalogue';
import { iconPath } from '../../product/media';
import data from './data.json';

interface BankOffer {
  uid: string;
  isBanner?: boolean;
  art: string;
  /** "COMBINABLE" for bank-day offers, which the cart page shows. */
  type?: string;
  value?: number;
  from?: number;
  /** Prefixes of the bank's card numbers. */
  cards?: readonly string[];
  /** The payment methods that the offer is for. Defaults to cards. */
  modes?: readonly string[];
  /** The programme that the card has to be enrolled in. */
  programme?: string;
  name: Text;
  name2?: Text;
  description?: Text;
  promotionText?: Text;
}
export const bankOffers: readonly BankOffer[] = data.bankOffers;
export const bankOfferOf = ({ bankOffer }: Cart) => bankOffers.find(({ uid }) => uid === bankOffer);
const CARD = 'CreditCardFullMPGS';
/** Whether a cart's bank offer is valid with this payment method. */
export const goesWithOffer = (cart: Cart, mode?: string) => (bankOfferOf(cart)?.modes ?? [CARD]).includes(mode ?? '');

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
    // The app shows a programme's offers only to its members, but this one should attract new members.
    subClubProgramName: isMember ? programme : undefined,
    type: offer.type ?? 'STANDARD',
    supportedPaymentModesCode: isBanner ? [] : (offer.modes ?? [CARD]),
    supportedBanks: cards.length
      ? [{ supportedCards: cards.map((bankIdentificationNumber) => ({ bankIdentificationNumber })) }]
      : [],
  };
}

/** The error codes for what a cart would lose with another payment method: its bank offer, or the staff discount. */
export function lossesOf(cart: Cart, offer?: BankOffer, paymentMode?: string, usesLinkedCard = false) {
  const losesOffer = offer && (!goesWithOffer(cart, paymentMode) || (offer.programme && !usesLinkedCard));
  const losesDiscount = cart.usesLinkedCard && cart.owner?.staffAllowance && !usesLinkedCard;
  return [...(losesOffer ? ['E130012'] : []), ...(losesDiscount ? ['E130013'] : [])];
}
