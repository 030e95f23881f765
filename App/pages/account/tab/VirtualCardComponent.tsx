import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { MemberCardImage } from '@/components/account/MemberCardImage';
import { TierLabel } from '@/components/account/MemberLabels';
import { useMemberCard } from '@/components/account/useMemberCard';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, featureColors, textStyles } from '@/components/theme';
import { InfoIcon } from '@/forms/fields/InfoIcon';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import type { RootState } from '@/store/reducers';
import { expiringPoints } from '@/utils/account/expiringPoints';
import { formatMoneyWithCommaAndDollar } from '@/utils/account/MemberTierHelpers';
import { TestIds, testID } from '@/utils/testIds';
import { reportMemberCardOpened } from './reportMemberCardOpened';

/** The member's points beside their chosen card, with a button that opens the code for the till. */
export function VirtualCardComponent() {
  const { profile, tier, points, pointsValue } = useMemberCard();
  const expiry = useSelector(({ base }: RootState) => expiringPoints(base.memberPointBalance));
  const { navigate } = useAppNavigation();
  const { ground, onGround } = featureColors.codeButton[tier];
  const openCode = () => {
    reportMemberCardOpened();
    navigate('CashleafQrcode');
  };
  return (
    <GradientBackground
      {...testID(TestIds.viewVirtualCardComponent)}
      colors={featureColors.memberCode[tier]}
      style={styles.card}
    >
      <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.facts}>
        <TierLabel profile={profile} />
        <View {...testID(TestIds.viewMyAccPointBalanceVirtualCard)} style={styles.row}>
          <Image source={Images.cfCoin} style={styles.coin} />
          <Text {...testID(TestIds.txtCFPointBalanceVirtualCard)} style={styles.points}>
            {points}
          </Text>
        </View>
        <View {...testID(TestIds.viewCurrecnyValueVirtualCard)} style={styles.row}>
          <Text style={styles.worth}>{formatMoneyWithCommaAndDollar(pointsValue, true)}</Text>
          <InfoIcon
            id={TestIds.btnCfShowVirtualCardPts}
            textID={TestIds.txtEarnCfPtDesc}
            toolTipsKey="myAccount.cfTooltipDesc"
            duration={4000}
            color={palette.onDark}
            tooltipSide="right"
          />
        </View>
        {!!expiry && <Text style={styles.expiry}>{expiry}</Text>}
      </View>
      <View {...testID(TestIds.viewVirtualCardContainer)}>
        <MemberCardImage profile={profile} style={styles.face} />
        <Touchable
          {...testID(TestIds.btnQrCodeVirtualCard)}
          accessibilityLabel={I18n.t('myAccount.openCode')}
          hitSlop={12}
          onPress={openCode}
          style={[styles.code, { backgroundColor: ground }]}
        >
          <Image source={Images.qrCode2} color={onGround} style={styles.icon} />
        </Touchable>
      </View>
    </GradientBackground>
  );
}

const CODE = 46;
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, borderRadius: 12 },
  // The tooltip overlaps the image.
  facts: { flex: 1, gap: 8, zIndex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  coin: { width: 28, height: 28 },
  points: { ...textStyles.figure, color: palette.onDark },
  worth: { ...textStyles.subheading, color: palette.onDark },
  expiry: { ...textStyles.label, color: palette.onDark },
  face: { width: 110, height: 174, borderRadius: 10 },
  code: {
    position: 'absolute',
    right: -6,
    bottom: -6,
    width: CODE,
    height: CODE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CODE / 2,
  },
  icon: { width: 26, height: 26 },
});
