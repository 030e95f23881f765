import { useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Ticket } from '@/components/coupons/Ticket';
import { ArrowForWard } from '@/components/icons';
import { IRadio } from '@/components/kit/IRadio';
import { formatMoney } from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { OwnVoucher } from '@/store/cart/offersSlice';
import { dateFormat } from '@/utils/dates/dateFormat';

interface Props {
  data?: OwnVoucher;
  cardStyle?: StyleProp<ViewStyle>;
  addEvoucher?: (voucher: OwnVoucher) => void;
  deleteEvoucher?: (voucher: OwnVoucher) => void;
  /** The card can't be selected. */
  disableTouch?: boolean;
  appliedEcouponAndEvoucher?: readonly { code?: string }[];
  /** The cart is busy. */
  loading?: boolean;
  /** Fallback for a coupon without a currency. */
  currency?: string;
}

/** A coupon of the cart with its terms. */
export function CheckoutCouponCard({
  data = {},
  cardStyle,
  addEvoucher,
  deleteEvoucher,
  disableTouch = true,
  appliedEcouponAndEvoucher: applied = [],
  loading = false,
  currency,
}: Props) {
  const { code, description = '', igcValue, startDate, endDate, terms } = data;
  const isApplied = applied.some((other) => other.code !== undefined && other.code === code);
  const [expandedVoucher, setExpandedVoucher] = useState<OwnVoucher>();
  const isOpen = expandedVoucher === data;
  return (
    <Ticket isSelected={isApplied} backdropColor={palette.page} style={cardStyle}>
      <Touchable
        role="radio"
        aria-checked={isApplied}
        accessibilityLabel={description}
        disabled={disableTouch || loading}
        onPress={() => (isApplied ? deleteEvoucher?.(data) : addEvoucher?.(data))}
        style={styles.face}
      >
        {!disableTouch && <IRadio checked={isApplied} />}
        <View style={styles.words}>
          <Text numberOfLines={2} style={styles.name}>
            {description}
          </Text>
          {!!igcValue && (
            <Text style={styles.value}>{formatMoney(igcValue, false, 2, false, data.currency || currency)}</Text>
          )}
          {!!startDate && (
            <Text style={styles.note}>
              {I18n.t('coupon.startDate')} {dateFormat(startDate)}
            </Text>
          )}
        </View>
      </Touchable>
      <View style={styles.row}>
        <Text style={styles.note}>{!!endDate && `${I18n.t('coupon.expiredDate')} ${dateFormat(endDate)}`}</Text>
        {!!terms && (
          <Touchable
            accessibilityLabel={`${I18n.t('coupon.termsCondition')}, ${description}`}
            aria-expanded={isOpen}
            visibleSize={20}
            onPress={() => setExpandedVoucher(isOpen ? undefined : data)}
            style={styles.terms}
          >
            <Text style={styles.link}>{I18n.t('coupon.termsCondition')}</Text>
            <View style={isOpen ? styles.up : styles.down}>
              <ArrowForWard type="min" color={palette.brand} />
            </View>
          </Touchable>
        )}
      </View>
      {isOpen && <Text style={styles.note}>{terms}</Text>}
    </Ticket>
  );
}

const styles = StyleSheet.create({
  face: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, gap: 6 },
  name: textStyles.label,
  value: textStyles.total,
  note: textStyles.caption,
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  terms: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  link: textStyles.link,
  up: { transform: [{ rotate: '-90deg' }] },
  down: { transform: [{ rotate: '90deg' }] },
});
