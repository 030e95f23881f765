/*
 * Shows a notice with two ways on, for a receipt that could not be read or that matched no
 * products. The flag changes only the title and the text; both buttons stay the same. Each of them
 * reports the tap to both analytics services first and then navigates, since the navigation takes
 * the shopper away from this screen.
 */
import { StyleSheet, Text, View } from 'react-native';
import { setSelectionLog } from '@/analytics/client/FAClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { RoundButton } from '@/components/kit/RoundButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { ScannedReceipt } from '@/components/scan/ScannedReceipt';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { TestIds } from '@/utils/testIds';

/** Shown when a receipt has no results. Offers to scan again or to return to the home page. */
export function NothingScanned({ isUnreadable = false }: { isUnreadable?: boolean }) {
  // Needed for the way back to the scanner only. The way home goes through the navigation service.
  const navigation = useAppNavigation();
  const leave = () => {
    UxcamEvents.ScanBackToHomeEvent();
    setSelectionLog('scan_back_to_home');
    NavigationService.popToHomeTab();
  };
  const tryAgain = () => {
    UxcamEvents.ScanTryAgainEvent();
    setSelectionLog('scan_try_again');
    // Goes back to the scan screen that is already in the stack, instead of putting a second one
    // on top. That screen was not closed meanwhile, so it still has the tab that was chosen
    // before.
    navigation.popTo('Scan');
  };
  return (
    <View style={styles.notice}>
      <ScannedReceipt width={120} />
      <Text role="heading" style={styles.title}>
        {I18n.t(isUnreadable ? 'scan.unableToScan' : 'scan.noResultTitle')}
      </Text>
      <Text style={styles.text}>{I18n.t(isUnreadable ? 'scan.unableToScan.desc' : 'scan.noResultDesc')}</Text>
      <View style={styles.buttons}>
        <RoundButton
          id={TestIds.btnScanScanresultTouchableOpacity8}
          onPress={leave}
          style={[styles.button, styles.plain]}
        >
          <Text style={[styles.label, styles.onPlain]}>{I18n.t('scan.backToHome')}</Text>
        </RoundButton>
        <RoundButton id={TestIds.btnScanScanresultTouchableOpacity9} onPress={tryAgain} style={styles.button}>
          <Text style={styles.label}>{I18n.t('scan.tryAgain')}</Text>
        </RoundButton>
      </View>
    </View>
  );
}

/**
 * `plain` and `onPlain` come later in the style arrays than the styles they change, so their
 * colours win. `flex: 1` makes both buttons equally wide, whatever the length of their translated
 * texts.
 */
const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  title: { ...textStyles.heading, textAlign: 'center' },
  text: { ...textStyles.body, maxWidth: 360, textAlign: 'center', color: palette.quietText },
  buttons: { flexDirection: 'row', gap: 12, width: '100%', maxWidth: 400, marginTop: 12 },
  button: { flex: 1, paddingHorizontal: 8, backgroundColor: palette.brand },
  plain: { borderWidth: 1, borderColor: palette.brand, backgroundColor: palette.card },
  label: { ...textStyles.button, textAlign: 'center' },
  onPlain: { color: palette.brand },
});
