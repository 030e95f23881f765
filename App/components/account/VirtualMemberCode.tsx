/*
 * Shows a member's chosen card image, tier, number, QR code and points on one card. The data comes
 * in as props that have the shape of the `useMemberCard` result, so nothing is read from the store
 * here. The number pill and the QR code are left out while their numbers are empty, but the points
 * row is drawn in any case, with the dash that the hook supplies before the balance has loaded.
 * Whole amounts lose their cents, so a value formatted as $12.00 reads HK$12.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { formatMoneyWithCommaAndDollar } from '@/utils/account/MemberTierHelpers';
import { TestIds, testID } from '@/utils/testIds';
import { CopyPill } from './CopyableNumber';
import { MemberCardImage } from './MemberCardImage';
import { TierLabel } from './MemberLabels';
import { QrCode } from './QrCode';
import type { useMemberCard } from './useMemberCard';

/**
 * Derived from the hook, so a caller can spread its result, and a field that changes there is
 * type-checked here without a second declaration.
 */
type Props = ReturnType<typeof useMemberCard> & {
  /** The window is short, so everything is side by side. */
  isLow: boolean;
};

/** The member's code on one card with the image that they have chosen. */
export const VirtualMemberCode = ({ profile, cardNumber, memberNumber, tier, points, pointsValue, isLow }: Props) => (
  <View style={[styles.card, isLow && styles.beside]}>
    <View style={styles.owner}>
      <MemberCardImage profile={profile} style={styles.face} />
      <View style={styles.names}>
        <TierLabel profile={profile} />
        {!!memberNumber && <CopyPill memberNumber={memberNumber} tier={tier} />}
      </View>
    </View>
    <View style={styles.code}>
      {!!cardNumber && (
        <View {...testID(TestIds.viewQrCode)}>
          <QrCode value={cardNumber} size={180} label={I18n.t('upgradeCF.cashleafCard')} />
        </View>
      )}
      <View style={styles.points}>
        <Image source={Images.cfCoin} style={styles.coin} />
        <Text {...testID(TestIds.txtMemberPoint)} style={styles.sum}>
          {points}
        </Text>
        <Text {...testID(TestIds.txtMemberCash)} style={styles.worth}>
          = HK{formatMoneyWithCommaAndDollar(pointsValue).replace('.00', '')}
        </Text>
      </View>
    </View>
  </View>
);

/**
 * `beside` comes after `card` in the style array and only changes the direction and alignment, so
 * the gap, padding and background stay the same in both layouts.
 */
const styles = StyleSheet.create({
  card: { gap: 16, padding: 20, borderRadius: 16, backgroundColor: palette.card },
  beside: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around' },
  owner: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  face: { width: 62, height: 98, borderRadius: 6 },
  names: { gap: 10 },
  code: { alignItems: 'center', gap: 8 },
  points: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  coin: { width: 22, height: 22 },
  sum: textStyles.total,
  worth: textStyles.subheading,
});
