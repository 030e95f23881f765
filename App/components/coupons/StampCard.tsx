import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { ArrowForWard } from '@/components/icons/arrows';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import type { EStampInfo } from '@/services/account/records';
import { mediaUrl } from '@/utils/cart/products';
import { formatPeriod } from '@/utils/coupons/stamps';

interface Props {
  data?: EStampInfo;
  /** Shows a smaller card, for the account tab. */
  fromAccount?: boolean;
  warpStyles?: StyleProp<ViewStyle>;
}

/** Non-breaking hyphens keep a date on one line. */
const PATTERN = 'DD\u2011MM\u2011yyyy';

/** One of the member's stamp cards. Pressing it opens its page, if it has one. */
export function StampCard({ data = {}, fromAccount = false, warpStyles }: Props) {
  const { singlePush } = useAppNavigation();
  const { name, point, iconLink, redirectLinkForApp } = data;
  const issuance = formatPeriod(data.earnPeriodStartDate, data.earnPeriodEndDate, PATTERN);
  const redemption = formatPeriod(data.expirationStartDate, data.expirationEndDate, PATTERN);
  const icon = fromAccount ? styles.smallIcon : styles.icon;
  const openStamps = () => {
    if (redirectLinkForApp) singlePush('WebviewEstamps', { value: EnvConfig.HYBRIS_K7_URL + redirectLinkForApp });
  };
  return (
    <Touchable pressedOpacity={1} onPress={openStamps} style={[styles.card, warpStyles]}>
      <Image source={{ uri: mediaUrl(iconLink) }} resizeMode="contain" style={icon} />
      <View style={styles.texts}>
        <Text style={[styles.name, fromAccount && styles.smallName]}>{`${point ?? ''} ${name ?? ''}`}</Text>
        {!!issuance && <Text style={styles.period}>{`${I18n.t('eCouponEStamp.issuancePeriod')} ${issuance}`}</Text>}
        {!!redemption && <Text style={styles.period}>{`${I18n.t('eCouponEStamp.redeemPeriod')} ${redemption}`}</Text>}
      </View>
      {!fromAccount && <ArrowForWard type="min" color={palette.quietText} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  icon: { width: 64, height: 64 },
  smallIcon: { width: 50, height: 50 },
  texts: { flexShrink: 1, flexGrow: 1, gap: 2 },
  name: textStyles.subheading,
  smallName: { color: palette.brand },
  period: textStyles.caption,
});
