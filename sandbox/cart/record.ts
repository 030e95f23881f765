import { written } from '../delivery/addressBook';
import type { Language } from '../language';
import { inLanguage } from '../language';
import { bareCode, findProduct } from '../product/catalogue';
import { lineTotal } from '../product/deals';
import { paymentOf } from '../offers/sums';
import { money, productRecord } from '../product/record';
import type { Cart, Line } from './carts';
import data from './data.json';

/** Sold-out lines stay in the cart until they are removed, but count neither for the sum nor for free delivery. */
const isSoldOut = ({ product }: Line) => product.stock === 0;

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

const supplierRecord = (language: Language) => {
  const { code, name, remarks } = data.supplier;
  return { code, name: name[language], remarks: remarks[language] };
};

/** What an offer takes off a line, and what one more piece would. */
function offersOf({ product, quantity, donation }: Line, paid: number, isMember: boolean, language: Language) {
  const tiers = [...product.tiers, ...(isMember ? product.memberTiers : [])];
  const textOf = (tier: (typeof tiers)[number]) =>
    ({ EN: `${tier.quantity} for $${tier.total}`, ZT: `${tier.quantity}件$${tier.total}` })[language];
  const pieces = quantity + donation;
  const reached = tiers.findLast((tier) => tier.quantity <= pieces);
  const missed = tiers.find((tier) => tier.quantity > pieces);
  const saved = product.price * pieces - paid;
  const message = reached ? textOf(reached) : { EN: 'Special price', ZT: '特價' }[language];
  const promoNumber = bareCode(product.code);
  return {
    appliedPromotions: saved > 0.005 ? [{ promoNumber, message, amount: money(saved) }] : [],
    missedOfferMessages: missed ? [{ promoNumber, messages: [textOf(missed)] }] : [],
  };
}

export function entryRecord(line: Line, entryNumber: number, isMember: boolean, language: Language) {
  const { product, quantity, donation } = line;
  const total = (pieces: number) => lineTotal(product, pieces, isMember);
  const isSupplied = product.delivery === 'supplier';
  const isVoucher = product.delivery === 'voucher';
  return {
    entryNumber,
    product: {
      ...productRecord(product, language),
      code: bareCode(product.code),
      zuduIsVirtualProduct: isVoucher,
      zuduIsAdultOnly: 'zuduWineType' in product.facts,
    },
    quantity: quantity + donation,
    purchasedQuantity: quantity,
    donationQuantity: donation,
    userAddedQuantity: quantity,
    autoAddedQuantity: 0,
    basePrice: money(product.price),
    basePriceWithDiscount: money(total(1)),
    totalPrice: money(total(quantity) + total(donation)),
    totalBasePrice: money(total(quantity) + total(donation)),
    purchasedTotalPrice: money(total(quantity)),
    donationTotalPrice: money(total(donation)),
    isSDD: isSupplied,
    supplier: isSupplied ? supplierRecord(language) : undefined,
    ...offersOf(line, total(quantity) + total(donation), isMember, language),
    isGwp: false,
  };
}

/** A gift counts in no price. */
function giftRecord(gift: Line, entryNumber: number, language: Language) {
  const free = money(0);
  const entry = entryRecord(gift, entryNumber, false, language);
  const none = { appliedPromotions: [], missedOfferMessages: [] };
  return { ...entry, ...none, isGwp: true, totalPrice: free, purchasedTotalPrice: free, userAddedQuantity: 0 };
}

/** What could not come, or not in full. */
export const removedRecords = ({ removed, owner }: Cart, language: Language) =>
  removed.map(({ line, reason, before }) => ({
    ...entryRecord(line, -1, Boolean(owner), language),
    originQuantity: before,
    reasonCode: reason,
    freegift: false,
  }));

const choices = (cart: Cart, language: Language) =>
  data.gifts.flatMap(({ promoNumber, code, quantity, about }) => {
    const product = findProduct(code);
    if (!product) return [];
    const selected = cart.gifts.some((gift) => gift.product === product);
    const record = { ...productRecord(product, language), code: bareCode(code) };
    const gift = { product: record, quantity, selected, haveStock: product.stock > 0, longMessage: about[language] };
    return [{ promoNumber, gwpMessageEntity: gift }];
  });

type Entry = ReturnType<typeof entryRecord>;

/** What the shop and its supplier each ask for bringing their part. */
function deliveriesFor(
  { mode, order }: Cart,
  entries: readonly Entry[],
  payable: readonly Entry[],
  language: Language,
) {
  const isHome = mode.type.startsWith('HOME');
  const part = (isSupplied: boolean, { freeFrom, deliveryFee }: { freeFrom: number; deliveryFee: number }) => {
    const lines = payable.filter(({ isSDD, product }) => isSDD === isSupplied && !product.zuduIsVirtualProduct);
    const goods = sum(lines.map(({ totalPrice }) => totalPrice.value));
    const away = Math.max(0, freeFrom - goods);
    return {
      rozoravoDelivery: !isSupplied,
      supplier: isSupplied ? supplierRecord(language) : undefined,
      deliveryCharge: money(isHome && !order && goods && away ? deliveryFee : 0),
      freeDeliveryThreshold: money(freeFrom),
      awayFreeDeliveryAmount: money(away),
    };
  };
  // A supplier hands nothing over at a store.
  return [part(false, data), ...(isHome && entries.some(({ isSDD }) => isSDD) ? [part(true, data.supplier)] : [])];
}

/** An answer names every list and record, empty ones too: the app keeps what an answer leaves out. */
export function cartRecord(cart: Cart, language: Language) {
  const isMember = Boolean(cart.owner);
  const bought = cart.lines.map((line, number) => entryRecord(line, number, isMember, language));
  const gifts = cart.gifts.map((gift, number) => giftRecord(gift, bought.length + number, language));
  const entries = [...bought, ...gifts];
  const charged = cart.lines.filter((line) => !isSoldOut(line));
  const payable = bought.filter((_, number) => charged.includes(cart.lines[number] as Line));
  const goods = sum(payable.map(({ totalPrice }) => totalPrice.value));
  const list = sum(charged.map(({ product, quantity, donation }) => product.price * (quantity + donation)));
  const isHome = cart.mode.type.startsWith('HOME');
  const goesTo = isHome ? cart.address : cart.recipient;
  const deliveries = deliveriesFor(cart, entries, payable, language);
  const fee = sum(deliveries.map(({ deliveryCharge }) => deliveryCharge.value));
  const { promotions, ...payment } = paymentOf(cart, goods, fee, language);
  const deliveryMode = { ...cart.mode, name: cart.mode.name[language], deliveryCost: money(fee) };
  return {
    code: cart.code,
    guid: cart.guid,
    cartUsage: cart.usage,
    needTimeSlot: true,
    patchToCCE: false,
    removedEntries: removedRecords(cart, language),
    deliveryMode: cart.isUndecided ? null : deliveryMode,
    deliveryAddress: goesTo ? (inLanguage(written(goesTo), language) as object) : null,
    paymentAddress: cart.billing ? (inLanguage(written(cart.billing), language) as object) : null,
    pickupStore: cart.store ? (inLanguage(cart.store, language) as object) : null,
    selectedDistrict: isHome && !cart.isUndecided ? cart.district : '',
    orderCountry: { isocode: 'HK' },
    deliveryRemark: cart.remark ?? '',
    deliveryCost: money(fee),
    awayFreeDeliveryAmount: deliveries[0]?.awayFreeDeliveryAmount,
    consignmentDeliveries: deliveries,
    entries,
    totalItems: entries.length,
    totalUnitCount: sum(entries.map(({ quantity }) => quantity)),
    deliveryItemsQuantity: sum(entries.map(({ quantity }) => quantity)),
    outOfStockProducts: { entries: [] },
    gwpPrintMessages: choices(cart, language),
    subTotal: money(goods),
    totalPriceWithoutPromotions: money(list),
    productDiscounts: money(list - goods),
    savedPrice: money(list - goods),
    savedPriceWithoutDeliveryCost: money(list - goods),
    appliedPromotions: [
      ...entries.flatMap(({ appliedPromotions, product }) =>
        appliedPromotions.map((promotion) => ({ ...promotion, message: `${product.name}: ${promotion.message}` })),
      ),
      ...promotions,
    ],
    receivedPromotions: [],
    ...payment,
    rewardLoyaltyPoints: cart.owner ? Math.floor(goods) : 0,
    paymentMode: cart.payMode ? { code: cart.payMode } : null,
  };
}

/** What a change of the lines can have changed, as far as every screen shows it. */
export function miniRecord(cart: Cart, language: Language) {
  const { removedEntries, gwpPrintMessages, paymentMode, deliveryRemark, orderCountry, ...mini } = cartRecord(
    cart,
    language,
  );
  return mini;
}
