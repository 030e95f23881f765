import { StyleSheet, Text, View } from 'react-native';
import { textStyles, palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { VoucherInfo } from '@/services/coupons/records';
import { getRemainingUntil } from '@/utils/coupons/validity';
import { dateFormat } from '@/utils/dates/dateFormat';
import BrandLogo from './BrandLogo';
import { Amount } from './VoucherItem';

interface Props {
  voucher: VoucherInfo;
  /** A smaller version, for a row of tickets. */
  isSmall?: boolean;
}

/** The content of a coloured coupon or e-voucher. */
export function TicketContent({ voucher, isSmall = false }: Props) {
  const { type, name, description, endDate, onlineExclusive } = voucher;
  const isCoupon = type === 'COUPON';
  return (
    <>
      <View style={styles.line}>
        <BrandLogo style={styles.logo} />
        <Text style={styles.kind}>{I18n.t(isCoupon ? 'vip.eCoupon' : 'vip.eVoucher')}</Text>
        {onlineExclusive && <Text style={styles.online}>{I18n.t('vip.OnlineExclusive')}</Text>}
      </View>
      {isCoupon ? (
        <View>
          <Text style={styles.name}>{name}</Text>
          <Text numberOfLines={isSmall ? 1 : 3} style={styles.description}>
            {description}
          </Text>
        </View>
      ) : (
        <Amount voucher={voucher} style={isSmall ? styles.smallValue : styles.value} />
      )}
      <Text style={styles.until}>
        {I18n.t('vip.ValidUntil')}
        {'\n'}
        {[endDate && dateFormat(endDate), getRemainingUntil(endDate)].filter(Boolean).join(' · ')}
      </Text>
    </>
  );
}

const white = { color: palette.onDark };
const styles = StyleSheet.create({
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
  smallValue: { ...textStyles.figure, ...white },
  until: { ...textStyles.caption, ...white },
});
