import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { setToastView } from '@/components/toast/Toast';
import { EnvConfig } from '@/config/EnvConfig';
import type { CartEntry, CartModification, CartProduct } from '@/services/cart/records';
import { setLocalErrorMessageList } from '@/services/http/errorMessages';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { onAddBatchProductFailure } from '@/store/cart/addToasts';
import { canBeDelivered, checkoutSummary } from './checkoutSummary';
import { cartError, getAddBatchModificationOutcome, getDeliveryNotSupportedProduct } from './errors';
import {
  getEnjoyedOffers,
  getExtraLoyaltyPointEarnedCart,
  getTotalEarnedPoint,
  hideInCartRedemptionOffer,
} from './offers';
import { getShortshipItemPrice, getShortshipItemTotal } from './orders';
import { getEntryTotalPrice, getRecivedPointRedemptionPrice, getRecivedPromotionPrice, getTaxValue } from './prices';
import { cartEntryData, checkAlreadyInCart, entryComponent, getMinProductCode } from './products';

beforeEach(() => void store.dispatch(BaseActions.getBuConfigFromCmsSuccess({})));

describe('products', () => {
  const { IMAGE, FINAL_PRICE, PRODUCT_NAME, IS_OUTOFSTOCK, PROMOTION } = entryComponent;
  type Key = Parameters<typeof cartEntryData>[1];
  const picture = (url: string) => ({
    images: [
      { format: 'zoom', url: 'no' },
      { format: 'product', url },
    ],
  });
  it.each<[Key, CartProduct | undefined, unknown]>([
    [IMAGE, picture('/a.svg'), `${EnvConfig.HYBRIS_K7_MEDIA_URL}/a.svg`],
    [IMAGE, picture('https://x.example/a.svg'), 'https://x.example/a.svg'],
    [IMAGE, { imageMap: [{ key: 'product', value: { url: 'http://b' } }] }, 'http://b'],
    [IMAGE, {}, undefined],
    [FINAL_PRICE, { zuduPrice: { value: 9 }, zuduMarkDownPrice: { value: 0 } }, 9],
    [FINAL_PRICE, { zuduPrice: { value: 9 }, zuduMarkDownPrice: { value: 7 } }, 7],
    [PRODUCT_NAME, { name: 'Milk', zuduProductName: 'Fresh', masterBrand: { name: 'Aplus' } }, 'Aplus Milk'],
    [PRODUCT_NAME, { name: 'Milk', zuduProductName: '' }, 'Milk'],
    [IS_OUTOFSTOCK, { stock: { stockLevelStatus: 'inStock', stockLevel: 0 } }, true],
    [IS_OUTOFSTOCK, { maxOrderQuantity: -1 }, true],
    [IS_OUTOFSTOCK, { stock: { stockLevelStatus: 'lowStock', stockLevel: 2 } }, false],
    [PRODUCT_NAME, undefined, undefined],
    [PROMOTION, undefined, ''],
  ])('reads the field "%s"', (key, product, value) => expect(cartEntryData(product, key)).toBe(value));

  it('finds the cart line of a product by either code, unless it is a free gift', () => {
    const [gift, bought] = [{ product: { code: '7' }, isGwp: true }, { product: { code: '7' } }];
    const cart = { entries: [gift, bought, { ...gift, product: { code: '8' } }] };
    expect([checkAlreadyInCart(cart, 'BP_7'), checkAlreadyInCart(cart, '7'), checkAlreadyInCart(cart, '8')]).toEqual([
      bought,
      bought,
      undefined,
    ]);
  });

  it('finds the lowest product code by number, among the shop’s own products', () => {
    const entries = ['200', '30', '1000'].map((code) => ({ product: { code }, isSDD: false }));
    expect(getMinProductCode({ entries: [...entries, { product: { code: '1' } }] })).toBe('30');
  });

  it('hides redemption offers that are already in the cart or not available for it', () => {
    const hides = (product: CartProduct, cart = {}) =>
      hideInCartRedemptionOffer(product, cart, ['7'], true, false, false);
    const collected = { zuduSupportedDeliveryMethods: ['ClickAndCollect'] };
    expect([{}, { code: '7' }, collected, { zuduIsVirtualProduct: true }].map((product) => hides(product))).toEqual([
      false,
      true,
      true,
      true,
    ]);
  });
});

describe('cart errors', () => {
  const lines: CartEntry[] = [{ entryNumber: 0 }, { entryNumber: 1 }, { entryNumber: 2 }];
  const validationError = (msgCode: string, value: string) => ({
    msgCode,
    msgArgs: { entry: [{ key: 'entryNumber', value }] },
  });
  const [gone, few, lost, odd] = [
    validationError('E110001', '1'),
    validationError('E110023', '2'),
    validationError('E110032', '9'),
    { msgCode: 'E9' },
  ];

  it('groups errors by what can be done about them', () => {
    expect(cartError([gone, few, lost, odd], lines)).toEqual({
      oos: [lines[1]],
      insufficient: [lines[2]],
      conflict: [],
      otherError: [odd],
    });
    expect(cartError([gone, few, odd], lines, true)).toEqual({ oos: [gone], insufficient: [few], conflict: [] });
    expect(getDeliveryNotSupportedProduct(lines, { errors: [gone, validationError('E110044', '0')] })).toEqual([
      lines[0],
    ]);
    expect(getDeliveryNotSupportedProduct(lines, undefined)).toEqual([]);
  });

  it.each<[CartModification, string]>([
    [{ statusCode: 'lowStock' }, 'added'],
    [{ statusCode: 'maxOrderQuantityExceeded', quantityAdded: 2 }, 'added'],
    [{ statusCode: 'noStock', totalItems: 1 }, 'added'],
    [{ statusCode: 'maxOrderQuantityExceeded', quantityAdded: 0 }, 'maxOrderQuantityExceeded'],
    [{ statusCode: 'noStock' }, 'maxOrderQuantityExceeded'],
    [{ statusCode: 'fail' }, 'fail'],
    [{ statusCode: 'else' }, 'none'],
  ])('converts the batch add result %j to "%s"', (modification, expected) => {
    const outcome = getAddBatchModificationOutcome(modification);
    expect(outcome.outcome === 'error' ? outcome.errorMessageCode : outcome.outcome).toBe(expected);
  });

  it('shows an error when a batch add fails, even without an error code', () => {
    setLocalErrorMessageList();
    const toast = vi.fn();
    setToastView({ show: toast, hide: vi.fn() });
    const alert = vi.spyOn(Popup, 'Alert').mockReturnValue({ show: vi.fn(), hidden: vi.fn(), isOpen: () => true });
    [{ errorCode: 2400003 }, { message: '' }, { errorCode: 'E1', message: 'x' }].forEach(onAddBatchProductFailure);
    expect(toast.mock.calls.map(([text]) => text as string)).toEqual([
      'An item is not available with the delivery method that you chose.',
      'Some items could not be added to your cart.',
    ]);
    onAddBatchProductFailure({ code: '2400001', message: '' });
    onAddBatchProductFailure({ code: '2400001', message: '' });
    expect(alert).toHaveBeenCalledOnce();
  });
});

describe('money', () => {
  const money = (value: number, formattedValue = `$${value}`) => ({ value, formattedValue });

  it('shows "Free" for a price of zero, and nothing for a missing price', () => {
    expect(
      [{ totalPrice: money(0), stampStatus: 1 }, { totalPrice: { value: 5 } }, {}].map(getEntryTotalPrice),
    ).toEqual([' Free', 5, '']);
  });

  it('reads the amounts of points, promotions and taxes', () => {
    const points = { payWithPointsMoneyValue: money(5), redeemLoyaltyMoney: { value: 7 } };
    expect([getRecivedPointRedemptionPrice(points), getRecivedPointRedemptionPrice(points, true)]).toEqual(['7', '$5']);
    expect(getRecivedPointRedemptionPrice({})).toBe('0');
    const received = { productDiscounts: money(3), receivedPromotions: [{}] };
    expect([getRecivedPromotionPrice(received), getRecivedPromotionPrice(received, true)]).toEqual([undefined, '$3']);
    const taxes = [
      { code: 'hk-full', percentValue: 5 },
      { code: 'Standard', percentValue: 0 },
    ];
    expect([getTaxValue({ taxes }), getTaxValue({ taxes }, true)]).toEqual([5, '']);
  });

  it('lists offers, but neither redeemed points nor staff discounts among the promotions', () => {
    store.dispatch(
      BaseActions.setConfigParam({ configuration: [{ key: 'staff.discount.promotion.id', value: '8, 9' }] }),
    );
    const promotion = (promoNumber: number, message = 'Offer') => ({ promoNumber, message, amount: money(2) });
    const appliedPromotions = [promotion(1), promotion(9), promotion(2, 'POINT REDEMPTION')];
    const numbers = () => getEnjoyedOffers({ appliedPromotions }, 'promotion').map(({ promoNumber }) => promoNumber);
    expect(numbers()).toEqual([1, 9]);
    store.dispatch(
      BaseActions.getBuConfigFromCmsSuccess({ BANK_PROMOTION: { BANK_PROMOTION_STAFF_DISCOUNT_ENABLED: true } }),
    );
    expect(numbers()).toEqual([1]);
    expect(getEnjoyedOffers({ rewardLoyaltyPoints: 12 }, 'cashleafPoints')).toEqual([
      { name: 'Points earned', desc: 'Points earned', value: '12 pts' },
    ]);
  });

  it('adds up points', () => {
    expect([
      getTotalEarnedPoint({}),
      getTotalEarnedPoint({ rewardLoyaltyPoints: 120, extraLoyaltyPointEarned: { value: 30 } }),
    ]).toEqual(['0', 150]);
    const cart = { pointPromotions: [{ externalReferenceId: 4, amount: { value: 8 } }] };
    expect([
      getExtraLoyaltyPointEarnedCart(cart, { VOP: { VOP_HSBC_EXT_REF_ID: '3,4' } }),
      getExtraLoyaltyPointEarnedCart(cart),
    ]).toEqual(['8', '0']);
  });

  it('deducts the price of missing products', () => {
    const short = (supplied: number, paid: number): CartEntry => ({
      purchasedFulfilledQty: 1,
      purchasedQuantity: 2,
      purchasedFulfilledAmount: { value: supplied },
      purchasedTotalPrice: { value: paid },
    });
    const whole = { purchasedFulfilledQty: 2, purchasedQuantity: 2 };
    const order = { entries: [short(10, 20.1), short(0, 2.4), whole] };
    expect([
      getShortshipItemTotal(order),
      getShortshipItemPrice(order),
      getShortshipItemPrice({ entries: [whole] }),
    ]).toEqual([2, '-$12.50', 0]);
  });
});

it('summarises a checkout, and keeps what the next answer does not replace', () => {
  const answer = {
    receivedPromotions: [
      { message: 'Ten off', rewardAmount: { formattedValue: '$10.00' } },
      { message: 'Points', rewardPoints: 0 },
      { message: 'Gift' },
      { message: '' },
    ],
    totalEarnedPoints: 0,
    redeemPointsAsMoney: { formattedValue: '$5.00' },
    deliveries: [{ type: 'OTHER' }, { type: 'SUPPLIER', supplierVirtualProduct: true }, { type: 'CONSIGNMENT' }],
    iwaStoreData: { name: 'LM101' },
    selectedTimeslot: { deliveryAvailable: false },
  };
  const first = { grossFee: 0, pickUpDate: '2025-01-31', ...checkoutSummary(answer) };
  expect(first).toMatchObject({
    grossFee: 0,
    pickUpDate: '2025-01-31',
    promotionList: [
      { desc: 'Ten off', value: '$10.00' },
      { desc: 'Gift', value: '$0.00' },
    ],
    cashleafPointList: [{ desc: 'Points redeemed', value: '$5.00' }],
    voucherDiscountList: [],
  });
  expect(first.deliveries?.map(({ type }) => type)).toEqual(['CONSIGNMENT', 'SUPPLIER', 'OTHER']);
  expect({ ...first, ...checkoutSummary({}) }).toMatchObject({ iwaStoreData: { name: 'LM101' }, promotionList: [] });
  expect([canBeDelivered(answer), canBeDelivered({ selectedTimeslot: { deliveryAvailable: false } })]).toEqual([
    false,
    true,
  ]);
});
