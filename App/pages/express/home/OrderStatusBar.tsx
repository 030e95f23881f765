import { StyleSheet, Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { NavigationService } from '@/navigation/NavigationService';
import { TestIds, testID } from '@/utils/testIds';
import type { getDiliveryStatus } from './getDiliveryStatus';

export type OrderStatus = Awaited<ReturnType<typeof getDiliveryStatus>>;

/** The status of the member's express orders. A tap opens the order, or the list if there are several. */
export function OrderStatusBar({ text, icon, status, code }: OrderStatus) {
  if (!icon) return null;
  const [before, ...after] = I18n.t('express.home.expanded.dialog.deliveryStatus').split('{R1}');
  const openOrder = () =>
    status
      ? handleModuleLink({
          params: {
            value: code,
            contentType: 'EXPRESSORDERDETAIL',
            isExpressDelivery: true,
            comeFrom: 'ExpressHomeScreen',
          },
        })
      : NavigationService.push('ExpressOrderHistoryList');
  return (
    <Touchable {...testID(TestIds.deliveryExpressModeButtonTrackAll)} onPress={openOrder} style={styles.bar}>
      <Image source={icon} color={palette.onDark} style={styles.icon} />
      {status ? (
        <Text {...testID(TestIds.deliveryExpressModeTextStatusBarText)} style={styles.text}>
          {before}
          <Text style={styles.status}>{text}</Text>
          {after}
        </Text>
      ) : (
        <Text {...testID(TestIds.deliveryExpressModeTextDeliveryStatus)} style={styles.text}>
          {text || I18n.t('order.deliveryStatus10')}
        </Text>
      )}
      <Image source={Images.rightIcon} style={styles.icon} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    marginBottom: 10,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: palette.dark,
  },
  icon: { width: 24, height: 24 },
  text: { ...textStyles.label, flex: 1, color: palette.onDark },
  status: { color: palette.accent },
});
