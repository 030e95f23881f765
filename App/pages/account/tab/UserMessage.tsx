import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useMemberCard } from '@/components/account/useMemberCard';
import { ArrowForWard } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { InfoIcon } from '@/forms/fields/InfoIcon';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import { dateFormat } from '@/utils/dates/dateFormat';
import { TestIds, testID } from '@/utils/testIds';

/** The member's points as of today, and a link to the code for the till. */
export function UserMessage() {
  const { points } = useMemberCard();
  const { navigate } = useAppNavigation();
  const openCode = () => {
    FAEventLogger.sendOpenMemberCardLog('others');
    navigate('CashleafQrcode');
  };
  return (
    <ShadowCard elevation={6} opacity={0.12} style={styles.card}>
      <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.facts}>
        <Text style={styles.points}>
          {points} {I18n.t('points')}
        </Text>
        <View style={styles.row}>
          <Text style={styles.date}>
            {I18n.t('asOf')} {dateFormat(undefined, 'MM/DD/yyyy')}
          </Text>
          <InfoIcon
            id={TestIds.btnMyaccountComponentsUsermessageTouchableOpacity1}
            toolTipsKey="myAccount.pointsPop"
            duration={3000}
            tooltipSide="right"
          />
        </View>
      </View>
      <Touchable
        {...testID(TestIds.btnMyaccountComponentsUsermessageTouchableOpacity2)}
        visibleSize={24}
        onPress={openCode}
        style={styles.row}
      >
        <Image source={Images.qrCode2} color={palette.brand} style={styles.icon} />
        <Text style={styles.link}>{I18n.t('myAccount.qrCode')}</Text>
        <ArrowForWard thin type="min" color={palette.brand} />
      </Touchable>
    </ShadowCard>
  );
}

const styles = StyleSheet.create({
  card: {
    // The tooltip overlaps the cards below.
    zIndex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
  },
  facts: { flexShrink: 1, gap: 2 },
  points: textStyles.subheading,
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  date: textStyles.caption,
  icon: { width: 24, height: 24 },
  link: textStyles.link,
});
