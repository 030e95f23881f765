import { StyleSheet, Text } from 'react-native';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Profile } from '@/services/account/records';
import { staffLabelColor, userTypeVirtualCardFace } from '@/utils/account/MemberTierHelpers';
import { UserTier, UserType } from '@/utils/account/UserTypeEnums';
import { TestIds, testID } from '@/utils/testIds';

const TIERS = {
  [UserTier.Diamond]: { name: 'myAccount.diamondMemberTier', ...featureColors.tierLabel.diamond },
  [UserTier.VIP]: { name: 'myAccount.vipMemberTier', ...featureColors.tierLabel.vip },
  [UserTier.Normal]: { name: 'myAccount.basicMemberTier', ...featureColors.tierLabel.basic },
} as const;

export function TierLabel({ profile }: { profile?: Profile }) {
  const { name, text, ground } = TIERS[userTypeVirtualCardFace(profile)];
  return (
    <GradientBackground {...testID(TestIds.viewQrCodeVirtualCard)} colors={ground} style={styles.tier}>
      <Text style={[styles.tierName, { color: text }]}>{I18n.t(name)}</Text>
    </GradientBackground>
  );
}

const STAFF = {
  [UserType.Staff]: { title: 'myAccount.memberTypeStaff', reminder: 'myAccount.staffScanQrReminder' },
  [UserType.Spouse]: { title: 'myAccount.memberTypeSpouse', reminder: 'myAccount.spouseScanQrReminder' },
} as const;

interface StaffProps {
  kind: UserType;
  profile?: Profile;
  /** Also explains what to do with the code. */
  isLong?: boolean;
}

/** Shows the cashier that the member or their spouse works here. */
export function StaffLabel({ kind, profile, isLong = false }: StaffProps) {
  if (kind === UserType.NonStaff) return null;
  const { title, reminder } = STAFF[kind];
  return (
    <GradientBackground {...staffLabelColor(profile)} style={styles.staff}>
      <Text {...testID(TestIds.txtStaffReminderTitle)} style={styles.staffTitle}>
        {I18n.t(title)}
      </Text>
      {isLong && (
        <Text {...testID(TestIds.txtStaffReminderTitle)} style={styles.staffText}>
          {I18n.t(reminder)}
        </Text>
      )}
    </GradientBackground>
  );
}

const styles = StyleSheet.create({
  tier: { alignSelf: 'flex-start', paddingVertical: 4, paddingHorizontal: 12, borderRadius: 13 },
  tierName: textStyles.tag,
  staff: { alignItems: 'center', gap: 2, padding: 12, borderRadius: 12 },
  staffTitle: { ...textStyles.subheading, color: palette.onDark },
  staffText: { ...textStyles.body, color: palette.onDark, textAlign: 'center' },
});
