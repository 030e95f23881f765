import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useTicketSize } from '@/components/coupons/VoucherBackground';
import { ShopHeader } from '@/components/header/ShopHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { VoucherInfo } from '@/services/coupons/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import VipActions from '@/store/coupons/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { Ecoupon } from './Ecoupon';
import { OfferTabs } from './OfferTabs';

const { dispatch } = AppStore;

const loadCoupons = (setHasFailed: (hasFailed: boolean) => void) =>
  void dispatch(VipActions.getCouponVoucherList({ validationUsage: 'CHECKOUT' }, undefined, () => setHasFailed(true)));

/** The member's coupons and e-vouchers. Several can be applied to the cart at once. */
export default function CheckoutEcouponsList() {
  const navigation = useAppNavigation();
  const { applicableList, inapplicableList } = useSelector(({ vip }: RootState) => vip);
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const [page, setPage] = useState(0);
  const [codes, setCodes] = useState<readonly string[]>([]);
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => loadCoupons(setHasFailed), []);

  const isInCart = ({ voucherCode }: VoucherInfo) =>
    cart.appliedVoucherDetails?.some((applied) => applied.voucherCode === voucherCode) ?? false;
  const usableVouchers = (applicableList ?? []).filter((voucher) => !isInCart(voucher));
  const inapplicable = inapplicableList ?? [];
  const visibleCoupons = page === 0 ? usableVouchers : inapplicable;
  // In the order in which they were ticked, because the shop applies them one after the other.
  const chosen = codes.flatMap((code) => usableVouchers.find(({ voucherCode }) => voucherCode === code) ?? []);
  const totalValue = chosen.reduce((sum, { value = 0 }) => sum + Math.round(Number(value) * 100), 0) / 100;
  const isExpress = useIsExpress();
  const { width } = useTicketSize(140);
  const columnMargin = useColumnMargin();

  // Keeps its identity, so that a tap renders only one coupon again.
  const toggle = useCallback(
    (code: string) =>
      setCodes((codes) => (codes.includes(code) ? codes.filter((other) => other !== code) : [...codes, code])),
    [],
  );
  const isDone = useRef(false);
  const applyCoupons = () => {
    if (isDone.current) return;
    isDone.current = true;
    dispatch(CartActions.addCouponVoucher(chosen.map((data) => ({ data }))));
    // Not `goBack`, because after a reload the checkout is not below this page in the stack.
    navigation.popTo('Checkout');
  };
  return (
    <View style={styles.page}>
      <ShopHeader title={I18n.t('vip.eCouponTitle')} />
      <OfferTabs
        {...testID(TestIds.btnCheckoutCheckoutecouponslistTouchableOpacity1)}
        tabs={[
          [I18n.t('vip.Available'), applicableList ? usableVouchers.length : undefined],
          [I18n.t('vip.usedOrExpired'), inapplicableList?.length],
        ]}
        page={page}
        onPress={setPage}
      />
      <ScrollView style={styles.body} contentContainerStyle={[styles.content, { width }]}>
        {page === 0 && usableVouchers.length > 0 && <Text style={styles.text}>{I18n.t('vip.couponListLabel')}</Text>}
        {!applicableList && hasFailed && (
          <NetErrorButton
            onPress={() => {
              setHasFailed(false);
              loadCoupons(setHasFailed);
            }}
            style={styles.retry}
          />
        )}
        {applicableList && visibleCoupons.length === 0 && (
          <Notice image={Images.eCoupon_empty} title={I18n.t('vip.noApplicableCoupons')} />
        )}
        {visibleCoupons.map((voucher) => (
          <Ecoupon
            key={voucher.voucherCode}
            voucher={voucher}
            isChosen={chosen.includes(voucher)}
            onToggle={page === 0 ? toggle : undefined}
          />
        ))}
      </ScrollView>
      {page === 0 && usableVouchers.length > 0 && (
        <View style={[styles.footer, { paddingHorizontal: 16 + columnMargin }]}>
          <View>
            <Text style={styles.note}>{I18n.t('vip.totalLabel')}</Text>
            <Text style={styles.worth}>HK${totalValue}</Text>
          </View>
          <Touchable
            {...testID(TestIds.btnCheckoutEcouponslistTouchableOpacity3)}
            disabled={!chosen.length}
            onPress={applyCoupons}
            style={[styles.apply, isExpress && styles.express, !chosen.length && styles.off]}
          >
            <Text style={[styles.applyText, (isExpress || !chosen.length) && styles.darkText]}>
              {I18n.t('vip.btnApply')}
            </Text>
          </Touchable>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  content: { gap: 10, alignSelf: 'center', paddingVertical: 16 },
  text: textStyles.body,
  note: textStyles.caption,
  worth: textStyles.total,
  retry: { paddingTop: 60 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 16,
    backgroundColor: palette.card,
  },
  apply: {
    minWidth: 140,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 24,
    borderRadius: 22,
    backgroundColor: palette.brand,
  },
  express: { backgroundColor: palette.accent },
  off: { backgroundColor: palette.disabled },
  applyText: textStyles.button,
  darkText: { color: palette.text },
});
