import { StyleSheet, Text, View } from 'react-native';
import { tierIcon } from '@/components/header/tierIcon';
import { Image } from '@/components/kit/image';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { formatMoneyWithCommaAndDollar } from '@/utils/account/MemberTierHelpers';
import { dateFormat } from '@/utils/dates/dateFormat';
import { TestIds, testID } from '@/utils/testIds';
import { CopyableNumber } from './CopyableNumber';
import { QrCode } from './QrCode';
import type { useMemberCard } from './useMemberCard';

type Props = ReturnType<typeof useMemberCard> & {
  /** The window is short, so everything is side by side. */
  isLow: boolean;
};

const CARDS = {
  basic: Images.cashleafCardLayout,
  vip: Images.cashleafVIPCardLayout,
  diamond: Images.cashleafDiamondCardLayout,
};

/** The code above the member's number, and the points below both. */
export function ClassicMemberCode({ profile = {}, cardNumber, memberNumber, tier, points, pointsValue, isLow }: Props) {
  const { text, tint } = featureColors.memberCard[tier];
  const colour = { color: text };
  return (
    <View style={[styles.cards, isLow && styles.beside]}>
      <View style={[styles.card, styles.code]}>
        <View style={styles.row}>
          <Image source={tierIcon(profile)} style={styles.leaf} />
          <Text style={styles.programme}>Cashleaf</Text>
        </View>
        {!!cardNumber && (
          <>
            <View {...testID(TestIds.viewQrCode)}>
              <QrCode value={cardNumber} size={205} label={I18n.t('upgradeCF.cashleafCard')} />
            </View>
            <View style={[styles.row, styles.reminder, { backgroundColor: tint }]}>
              <Image source={Images.qrCode2} color={text} style={styles.icon} />
              <Text style={[styles.reminderText, colour]}>{I18n.t('myAccount.scanQrReminder')}</Text>
            </View>
          </>
        )}
        {!!memberNumber && (
          <>
            <Text style={styles.caption}>{I18n.t('myAccount.memberNo')}</Text>
            <CopyableNumber memberNumber={memberNumber} tier={tier} />
          </>
        )}
      </View>
      <View style={[styles.card, styles.row]}>
        <Image source={CARDS[tier]} style={styles.picture} />
        <View style={styles.points}>
          <Text style={styles.caption}>{I18n.t('myAccount.totalPoints')}</Text>
          <Text {...testID(TestIds.txtCFPoint)} style={[styles.sum, colour]}>
            <Text {...testID(TestIds.txtMemberPoint)}>{points}</Text>{' '}
            <Text {...testID(TestIds.txtMemberCash)} style={[styles.worth, colour]}>
              ({formatMoneyWithCommaAndDollar(pointsValue).replace('.00', '')})
            </Text>
          </Text>
          <Text {...testID(TestIds.txtCutOffDate)} style={styles.caption}>
            {I18n.t('cutoff')} {dateFormat(undefined, 'MM/DD/yyyy')}
          </Text>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 12 },
  beside: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'center' },
  card: { padding: 16, borderRadius: 16, backgroundColor: palette.card },
  code: { alignItems: 'center', gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  leaf: { width: 28, height: 28 },
  programme: textStyles.heading,
  reminder: { alignSelf: 'stretch', justifyContent: 'center', marginVertical: 4, padding: 10, borderRadius: 10 },
  reminderText: { ...textStyles.label, flexShrink: 1 },
  icon: { width: 20, height: 20 },
  caption: textStyles.caption,
  picture: { width: 101, height: 66 },
  points: { flexShrink: 1, marginLeft: 8 },
  sum: textStyles.total,
  worth: textStyles.subheading,
});
