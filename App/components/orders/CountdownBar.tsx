import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { alertError } from '@/components/popup/alerts';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import type { RootState } from '@/store/reducers';
import { AdditionalOrderCountdown } from './AdditionalOrderCountdown';

/** Shows how long products can still be added to the placed order. */
export function CountdownBar() {
  const cutoffTime = useSelector(({ order }: RootState) => order.orderDetail.additionalOrderCutoffTime);
  if (!cutoffTime) return null;
  return (
    <View style={styles.bar}>
      <Text style={styles.text}>{I18n.t('additionalOrder.discountText')}</Text>
      <AdditionalOrderCountdown
        endDate={cutoffTime}
        onTimeUp={() =>
          alertError({
            content: I18n.t('additionalOrder.timeUpAlertContent'),
            cancelText: I18n.t('additionalOrder.timeUpAlertOk'),
            confirmButton: ifStillOnScreen(NavigationService.popToTop),
          })
        }
      />
      <Text style={styles.text}>{I18n.t('additionalOrder.endAfter')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 10,
    backgroundColor: palette.accentTint,
  },
  text: textStyles.label,
});
