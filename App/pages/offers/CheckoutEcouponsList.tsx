import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import BrandLogo from '@/components/coupons/BrandLogo';
import { useTicketSize, VoucherBackground } from '@/components/coupons/VoucherBackground';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { OfferTabs } from '@/components/offers/OfferTabs';
import { Amount } from '@/components/offers/VoucherItem';
import { palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { VoucherInfo } from '@/services/coupons/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import VipActions from '@/store/coupons/slice';
import type { RootState } from '@/store/reducers';
import { isExpressMode } from '@/utils/cart/modes';
import { dateFormat, getRemainingUntil } from '@/utils/dates/dateFormat';
import { TestIds, testID } from '@/utils/testIds';

const { dispatch } = AppStore;

interface OwnProps {
  voucher: VoucherInfo;
  isChosen: boolean;
  /** Without it there is nothing to choose. */
  onToggle?: () => void;
}

/** A ticket that opens the page about it, with a mark to choose it. */
function Ecoupon({ voucher, isChosen, onToggle }: OwnProps) {
  const navigation = useAppNavigation();
  const { type, name, description, valueFormatted, endDate, onlineExclusive } = voucher;
  const isCoupon = type === 'COUPON';
  const kind = I18n.t(isCoupon ? 'vip.eCoupon' : 'vip.eVoucher');
  const about = [kind, isCoupon ? name : valueFormatted].filter(Boolean).join(', ');
  const { width, height } = useTicketSize(140);
  return (
    <View style={[styles.ticket, { width, minHeight: height }]}>
      <VoucherBackground accent={isCoupon ? 'ORANGE' : 'BLUE'} style={StyleSheet.absoluteFill} />
      {onToggle && (
        <Touchable
          {...testID(TestIds.btnCheckoutEcouponslistTouchableOpacity1)}
          role="checkbox"
          aria-checked={isChosen}
          accessibilityLabel={about}
          onPress={onToggle}
          style={styles.choice}
        >
          <Image source={isChosen ? Images.radio_button_on : Images.radio_button_off} style={styles.radio} />
        </Touchable>
      )}
      <Touchable
        {...testID(TestIds.btnCheckoutEcouponslistTouchableOpacity2)}
        accessibilityLabel={I18n.t('offers.about', { name: about })}
        onPress={() => navigation.push('CouponDetail', { data: voucher })}
        style={[styles.about, !onToggle && styles.alone]}
      >
        <View style={styles.line}>
          <BrandLogo style={styles.logo} />
          <Text style={styles.kind}>{kind}</Text>
          {onlineExclusive && <Text style={styles.online}>{I18n.t('vip.OnlineExclusive')}</Text>}
        </View>
        {isCoupon ? (
          <View>
            <Text style={styles.name}>{name}</Text>
            <Text numberOfLines={3} style={styles.description}>
              {description}
            </Text>
          </View>
        ) : (
          <Amount voucher={voucher} style={styles.value} />
        )}
        <Text style={styles.until}>
          {I18n.t('vip.ValidUntil')}
          {'\n'}
          {[getRemainingUntil(endDate), endDate && dateFormat(endDate)].filter(Boolean).join(' ')}
        </Text>
      </Touchable>
    </View>
  );
}

const load = (setHasFailed: (hasFailed: boolean) => void) =>
  void dispatch(VipActions.getCouponVoucherList({ validationUsage: 'CHECKOUT' }, undefined, () => setHasFailed(true)));

/** The member's coupons and e-vouchers, of which any number can be put to the cart at once. */
export default function CheckoutEcouponsList() {
  const { goBack } = useAppNavigation();
  const { applicableList, inapplicableList } = useSelector(({ vip }: RootState) => vip);
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const [page, setPage] = useState(0);
  const [codes, setCodes] = useState<readonly string[]>([]);
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => load(setHasFailed), []);

  const isInCart = ({ voucherCode }: VoucherInfo) =>
    cart.appliedVoucherDetails?.some((applied) => applied.voucherCode === voucherCode) ?? false;
  const usable = (applicableList ?? []).filter((voucher) => !isInCart(voucher));
  const over = inapplicableList ?? [];
  const shown = page === 0 ? usable : over;
  // In the order in which they were ticked: the shop takes them one after the other.
  const chosen = codes.flatMap((code) => usable.find(({ voucherCode }) => voucherCode === code) ?? []);
  const worth = chosen.reduce((sum, { value = 0 }) => sum + Math.round(Number(value) * 100), 0) / 100;
  const isExpress = isExpressMode(cart);

  const toggle = (code: string) =>
    setCodes(codes.includes(code) ? codes.filter((one) => one !== code) : [...codes, code]);
  const isDone = useRef(false);
  const apply = () => {
    if (isDone.current) return;
    isDone.current = true;
    dispatch(CartActions.addCouponVoucher(chosen.map((data) => ({ data }))));
    goBack();
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('vip.eCouponTitle')}
        theme={isExpress ? 'light' : 'dark'}
        extraComponent={<HeaderBackground type={isExpress ? 'express' : 'lmtBlue'} />}
      />
      <OfferTabs
        {...testID(TestIds.btnCheckoutCheckoutecouponslistTouchableOpacity1)}
        tabs={[
          [I18n.t('vip.Available'), usable.length],
          [I18n.t('vip.usedOrExpired'), over.length],
        ]}
        page={page}
        onPress={setPage}
      />
      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        {page === 0 && usable.length > 0 && <Text style={styles.text}>{I18n.t('vip.couponListLabel')}</Text>}
        {!applicableList && hasFailed && (
          <NetErrorButton
            onPress={() => {
              setHasFailed(false);
              load(setHasFailed);
            }}
            style={styles.retry}
          />
        )}
        {applicableList && shown.length === 0 && (
          <Notice picture={Images.eCoupon_empty} title={I18n.t('vip.noApplicableCoupons')} />
        )}
        {shown.map((voucher) => (
          <Ecoupon
            key={voucher.voucherCode}
            voucher={voucher}
            isChosen={chosen.includes(voucher)}
            onToggle={page === 0 ? () => toggle(voucher.voucherCode ?? '') : undefined}
          />
        ))}
      </ScrollView>
      {page === 0 && usable.length > 0 && (
        <View style={styles.footer}>
          <View>
            <Text style={styles.note}>{I18n.t('vip.totalLabel')}</Text>
            <Text style={styles.worth}>HK${worth}</Text>
          </View>
          <Touchable
            {...testID(TestIds.btnCheckoutEcouponslistTouchableOpacity3)}
            disabled={!chosen.length}
            onPress={apply}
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

const white = { color: palette.onDark };
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  content: {
    gap: 10,
    width: '100%',
    maxWidth: COLUMN_WIDTH,
    alignSelf: 'center',
    paddingVertical: 16,
    paddingHorizontal: 10,
  },
  text: textStyles.body,
  note: textStyles.caption,
  worth: textStyles.total,
  retry: { flex: 0, padding: 14 },
  ticket: { flexDirection: 'row', alignSelf: 'center' },
  choice: { alignItems: 'center', justifyContent: 'center', width: 48, marginLeft: 8 },
  radio: { width: 24, height: 24 },
  about: { flex: 1, justifyContent: 'space-between', gap: 4, paddingVertical: 14, paddingLeft: 12, paddingRight: 24 },
  alone: { paddingLeft: 24 },
  line: { flexDirection: 'row', alignItems: 'center' },
  logo: { marginRight: 8 },
  kind: { ...textStyles.label, ...white, flex: 1 },
  online: {
    ...textStyles.badge,
    paddingHorizontal: 10,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.card,
    color: palette.text,
  },
  name: { ...textStyles.subheading, ...white },
  description: { ...textStyles.body, ...white },
  value: { ...textStyles.rank, ...white },
  until: { ...textStyles.caption, ...white },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 16,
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
