import { StyleSheet, Text, View } from 'react-native';
import BrandLogo from '@/components/coupons/BrandLogo';
import { useTicketSize, VoucherBackground } from '@/components/coupons/VoucherBackground';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Amount } from './VoucherItem';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { VoucherInfo } from '@/services/coupons/records';
import { dateFormat, getRemainingUntil } from '@/utils/dates/dateFormat';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  voucher: VoucherInfo;
  isChosen: boolean;
  /** Without it there is nothing to choose. */
  onToggle?: () => void;
}

/** A ticket that opens the page about it, with a mark to choose it. */
export function Ecoupon({ voucher, isChosen, onToggle }: Props) {
  const navigation = useAppNavigation();
  const { type, name, description, valueFormatted, endDate, onlineExclusive } = voucher;
  const isCoupon = type === 'COUPON';
  const kind = I18n.t(isCoupon ? 'vip.eCoupon' : 'vip.eVoucher');
  const about = [kind, isCoupon ? name : valueFormatted].filter(Boolean).join(', ');
  const { height } = useTicketSize(140);
  return (
    <View style={[styles.ticket, { minHeight: height }]}>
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

const white = { color: palette.onDark };
const styles = StyleSheet.create({
  ticket: { flexDirection: 'row' },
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
});
