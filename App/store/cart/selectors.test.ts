import { beforeEach, expect, it } from 'vitest';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import BaseActions from '../base/slice';
import { endpoints } from '../checkout/offers/validatedCoupons';
import * as select from './selectors';
import CartActions from './slice';

const shop = openSandbox();
const { dispatch } = store;
const getState = () => store.getState();
beforeEach(() => {
  dispatch(CartActions.resetCartInfo());
  dispatch(BaseActions.setProfileInfo({}));
});

it('identifies a guest’s cart by its GUID, and a member’s by its code', () => {
  dispatch(CartActions.setCurrentCart({ code: 'C1', guid: 'G1' }));
  expect(select.currentCartId(getState())).toBe('G1');
  dispatch(BaseActions.setProfileInfo({ uid: 'chan' }));
  expect(select.currentCartId(getState())).toBe('C1');
});

it('does not treat the cart as empty while its first product is being added', () => {
  dispatch(CartActions.setCurrentCart({ code: 'C1', entries: [] }));
  const shown = [0, 1].map((quantity) => {
    dispatch(CartActions.changeQuantities([{ id: 1, cart: { user: 'anonymous' }, code: '7', to: quantity }]));
    return select.isFirstItemPending(getState());
  });
  expect(shown).toEqual([false, true]);
});

it('separates promotions, coupons and vouchers, and reuses unchanged lists', () => {
  expect(select.generalAppliedCoupon(getState())).toBeUndefined();
  const [promotion, coupon, voucher] = [
    { voucherType: 'PROMOTION' },
    { type: 'COUPON', voucherCode: 'C' },
    { voucherCode: 'V' },
  ];
  dispatch(CartActions.setCurrentCart({ code: 'C1', appliedVoucherDetails: [promotion, coupon, voucher] }));
  const lists = [select.generalAppliedCoupon, select.selectPromotionCode, select.appliedEVoucher].map((list) =>
    list(getState()),
  );
  expect(lists).toEqual([[promotion, coupon], [promotion], [voucher]]);
  const state = { ...getState(), vip: { ...getState().vip, couponList: { vouchers: [{ voucherCode: 'C' }] } } };
  expect(select.appliedECoupon(state)).toEqual([coupon]);
  dispatch(CartActions.setCartLoading(true));
  expect(select.appliedEVoucher(getState())).toBe(lists[2]);
});

it('lists gifts in stock first, then those low in stock, then those sold out', () => {
  const gift = (code: string, haveStock: boolean) => ({ gwpMessageEntity: { haveStock, product: { code } } });
  const [gone, low, plenty] = [gift('gone', false), gift('low', true), gift('plenty', true)];
  const lowStock = { product: { code: 'low', stock: { stockLevelStatus: 'lowStock' } } };
  dispatch(CartActions.setCurrentCart({ code: 'C1', entries: [lowStock], gwpPrintMessages: [gone, low, plenty] }));
  expect(select.selectCartGwpPrintMessageList(getState())).toEqual([plenty, low, gone]);
});

it('lists bank offers without banners', () => {
  const bankDayPromotions = [{ uid: 'offer', isBanner: false }, { uid: 'banner', isBanner: true }, { uid: 'neither' }];
  dispatch(CartActions.getBankOfferSuccess({ bankDayPromotions, code: 1 }));
  expect(select.selectFilteredBankOfferList(getState())).toEqual({
    bankDayPromotions: [bankDayPromotions[0]],
    code: 1,
  });
  expect(select.selectBankOfferBanners(getState())).toEqual([bankDayPromotions[1]]);
});

it('returns the reason why a coupon could not be removed', async () => {
  const remove = (codes: string[]) => dispatch(endpoints.removeValidatedCoupons.initiate(codes));
  dispatch(CartActions.setCurrentCart({ code: 'C1', guid: 'G1' }));
  expect(await remove([])).toEqual({ data: null });
  shop.failure = 'code=E180052';
  expect(await remove(['A', 'B'])).toEqual({ error: 'E180052' });
});
