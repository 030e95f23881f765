import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ArrowForWard } from '@/components/icons';
import { formatMoney } from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { OwnVoucher } from '@/store/offers/cartSlice';
import { shopTime } from '@/utils/dates/clock';
import { Ticket, TicketTitle } from './Ticket';

const day = (date: string | number) => shopTime(date, 'DD-MM-YYYY');

/** A coupon of the cart with its terms. */
export function CheckoutCouponCard({ data, isApplied }: { data: OwnVoucher; isApplied: boolean }) {
  const { description = '', igcValue, currency, startDate, endDate, terms } = data;
  const [isOpen, setIsOpen] = useState(false);
  return (
    <Ticket isSelected={isApplied} backdropColor={palette.page}>
      <TicketTitle isSelected={isApplied}>{description}</TicketTitle>
      {!!igcValue && <Text style={styles.value}>{formatMoney(igcValue, false, 2, false, currency)}</Text>}
      {!!startDate && (
        <Text style={styles.note}>
          {I18n.t('coupon.startDate')} {day(startDate)}
        </Text>
      )}
      <View style={styles.row}>
        <Text style={styles.note}>{!!endDate && `${I18n.t('coupon.expiredDate')} ${day(endDate)}`}</Text>
        {!!terms && (
          <Touchable
            accessibilityLabel={`${I18n.t('coupon.termsCondition')}, ${description}`}
            aria-expanded={isOpen}
            drawn={20}
            onPress={() => setIsOpen(!isOpen)}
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
  value: textStyles.total,
  note: textStyles.caption,
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  terms: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  link: textStyles.link,
  up: { transform: [{ rotate: '-90deg' }] },
  down: { transform: [{ rotate: '90deg' }] },
});
