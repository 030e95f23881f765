import type { Language } from '../language';
import { inLanguage } from '../language';
import { bareCode } from '../product/catalogue';
import { lineTotal } from '../product/deals';
import { money, productRecord } from '../product/record';
import type { Cart, Line } from './carts';
import data from './data.json';

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

function entryRecord({ product, quantity, donation }: Line, entryNumber: number, cart: Cart, language: Language) {
  const total = (pieces: number) => lineTotal(product, pieces, Boolean(cart.owner));
  const isSupplied = product.delivery === 'supplier';
  const isVoucher = product.delivery === 'voucher';
  return {
    entryNumber,
    product: { ...productRecord(product, language), code: bareCode(product.code), zuduIsVirtualProduct: isVoucher },
    quantity: quantity + donation,
    purchasedQuantity: quantity,
    donationQuantity: donation,
    userAddedQuantity: quantity,
    autoAddedQuantity: 0,
    basePrice: money(product.price),
    basePriceWithDiscount: money(total(1)),
    totalPrice: money(total(quantity) + total(donation)),
    purchasedTotalPrice: money(total(quantity)),
    donationTotalPrice: money(total(donation)),
    isSDD: isSupplied,
    supplier: isSupplied || isVoucher ? { code: product.brand.code, name: product.brand[language] } : undefined,
    appliedPromotions: [],
    missedOfferMessages: [],
    isGwp: false,
  };
}

/** An answer names every list and record, empty ones too: the app keeps what an answer leaves out. */
export function cartRecord(cart: Cart, language: Language) {
  const entries = cart.lines.map((line, number) => entryRecord(line, number, cart, language));
  const goods = sum(entries.map(({ totalPrice }) => totalPrice.value));
  const list = sum(cart.lines.map(({ product, quantity, donation }) => product.price * (quantity + donation)));
  const isHome = cart.mode.type.startsWith('HOME');
  const away = Math.max(0, data.freeFrom - goods);
  const fee = isHome && goods && away ? data.deliveryFee : 0;
  const deliveryMode = { ...cart.mode, name: cart.mode.name[language], deliveryCost: money(fee) };
  return {
    code: cart.code,
    guid: cart.guid,
    cartUsage: cart.usage,
    needTimeSlot: true,
    patchToCCE: false,
    removedEntries: [],
    deliveryMode,
    deliveryAddress: isHome && cart.address ? (inLanguage(cart.address, language) as object) : null,
    pickupStore: cart.store ? (inLanguage(cart.store, language) as object) : null,
    selectedDistrict: isHome ? cart.district : '',
    orderCountry: { isocode: 'HK' },
    deliveryRemark: cart.remark ?? '',
    deliveryCost: money(fee),
    awayFreeDeliveryAmount: money(away),
    consignmentDeliveries: [
      {
        rozoravoDelivery: true,
        name: 'Larchmart',
        deliveryCharge: money(fee),
        freeDeliveryThreshold: money(data.freeFrom),
        awayFreeDeliveryAmount: money(away),
      },
    ],
    entries,
    totalItems: entries.length,
    totalUnitCount: sum(entries.map(({ quantity }) => quantity)),
    deliveryItemsQuantity: sum(entries.map(({ quantity }) => quantity)),
    outOfStockProducts: { entries: [] },
    gwpPrintMessages: [],
    subTotal: money(goods),
    totalPrice: money(goods + fee),
    totalPriceWithoutPromotions: money(list),
    amountToPay: money(goods + fee),
    cashOrCreditPaidPrice: money(goods + fee),
    productDiscounts: money(list - goods),
    savedPrice: money(list - goods),
    savedPriceWithoutDeliveryCost: money(list - goods),
    appliedPromotions: [],
    receivedPromotions: [],
    appliedVoucherDetails: [],
    appliedVouchers: [],
    appliedBankDayPromotions: [],
    rewardLoyaltyPoints: cart.owner ? Math.floor(goods) : 0,
    paymentMode: null,
  };
}

/** What a change of the lines can have changed, as far as every screen shows it. */
export function miniRecord(cart: Cart, language: Language) {
  const { code, guid, cartUsage, deliveryMode, entries, totalItems, totalUnitCount, ...rest } = cartRecord(
    cart,
    language,
  );
  const { deliveryAddress, pickupStore, selectedDistrict } = rest;
  return {
    code,
    guid,
    cartUsage,
    deliveryMode,
    entries,
    totalItems,
    totalUnitCount,
    deliveryAddress,
    pickupStore,
    selectedDistrict,
  };
}
