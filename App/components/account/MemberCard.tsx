import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { getHeaderWrapperHeight, PrimaryHeader } from '@/components/header/PrimaryHeader';
import { IconSet } from '@/components/icons';
import { useIllustrationLayout } from '@/components/illustrations/IllustratedText';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { copyText } from '@/platform/clipboard';
import { UXCam } from '@/platform/sdk/uxcam';
import { checkIsVipAccount } from '@/utils/account/MemberTierHelpers';
import { dateFormat } from '@/utils/dates/dateFormat';
import { QrCode } from './QrCode';
import { useFullBrightness } from './useFullBrightness';
import { useMemberCard } from './useMemberCard';

const LOOKS = {
  basic: { header: 'primary', card: Images.cashleafCardLayout, ...featureColors.memberCard.basic },
  vip: { header: 'vip', card: Images.cashleafVIPCardLayout, ...featureColors.memberCard.vip },
} as const;

/** The member's code while offline, for shops without virtual cards. */
export default function MemberCard({ close }: { close: () => void }) {
  const { profile, memberNumber, cardNumber, points, pointsValue = '-' } = useMemberCard();
  const { top, bottom } = useSafeAreaInsets();
  const { isLow } = useIllustrationLayout();
  useFullBrightness();

  const { header, card, frame, text } = LOOKS[checkIsVipAccount(profile) ? 'vip' : 'basic'];
  const colour = { color: text };
  const copyNumber = () =>
    void copyText(memberNumber).then(() =>
      Toast.show(I18n.t('storeLocator.copySuccess'), { duration: 2000, position: Toast.positions.CENTER }),
    );

  return (
    <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.page}>
      <View style={{ height: getHeaderWrapperHeight(isLow ? 0 : HEADER, top) }}>
        <HeaderBackground type={header} style={styles.header} />
        <PrimaryHeader title={I18n.t('upgradeCF.cashleafCard')} hiddenBackIcon hiddenRightIcon />
      </View>
      <ScrollView contentContainerStyle={[styles.content, isLow && styles.beside, { paddingBottom: PADDING + bottom }]}>
        {!isLow && (
          <>
            <Text aria-hidden style={[styles.number, colour]}>
              #{memberNumber}
            </Text>
            <Image source={card} style={styles.card} />
          </>
        )}
        {!!cardNumber && (
          <View style={[styles.frame, { borderColor: frame }]}>
            <QrCode value={cardNumber} size={205} label={I18n.t('upgradeCF.cashleafCard')} />
          </View>
        )}
        <View style={styles.facts}>
          <View style={styles.row}>
            <Text style={[styles.number, colour]}>#{memberNumber}</Text>
            <Touchable visibleSize={COPY} onPress={copyNumber} style={[styles.copy, { backgroundColor: frame }]}>
              <Text style={styles.copyText}>{I18n.t('pointDetail.copy')}</Text>
            </Touchable>
          </View>
          <Text style={[styles.points, colour]}>
            {points} {I18n.t('points')}
          </Text>
          <Text style={[styles.worth, colour]}>
            {I18n.t('pointDetail.approx')} {pointsValue.replace('.00', '')}
          </Text>
          <Text style={styles.date}>
            {I18n.t('cutoff')} {dateFormat(undefined, 'MM/DD/yyyy')}
          </Text>
          <Touchable accessibilityLabel={I18n.t('close')} onPress={close} style={[styles.close, { borderColor: text }]}>
            <IconSet.IClose type="max" color={text} />
          </Touchable>
        </View>
      </ScrollView>
    </View>
  );
}

const HEADER = 100;
const COPY = 28;
const PADDING = 20;
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  header: { height: '100%' },
  content: { alignItems: 'center', gap: 16, padding: PADDING },
  beside: { flexGrow: 1, flexDirection: 'row', justifyContent: 'center', gap: 64 },
  card: { width: 101, height: 66 },
  frame: { padding: 4, borderWidth: 2, borderRadius: 16, backgroundColor: palette.card },
  facts: { alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  number: textStyles.subheading,
  copy: { height: COPY, justifyContent: 'center', paddingHorizontal: 14, borderRadius: COPY / 2 },
  copyText: { ...textStyles.tab, color: palette.onDark },
  points: { ...textStyles.figure, marginTop: 16 },
  worth: { ...textStyles.subheading, marginTop: 4 },
  date: { ...textStyles.caption, marginTop: 4 },
  close: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 20,
    borderWidth: 1,
    borderRadius: 24,
  },
});
