import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { featureColors } from '@/components/theme/featureColors';
import { I18n } from '@/i18n';
import { ProperStatus } from '@/utils/orders/OrderStatusModel';
import { TestIds } from '@/utils/testIds';

const { delivering, done, over, processing } = featureColors.orderStatus;
const completed = ['order.deliveryStatus4', done] as const;
const cancelled = ['order.deliveryStatus5', over] as const;

const statusStyles: Readonly<
  Record<string, readonly [text: Parameters<typeof I18n.t>[0], ground: string] | undefined>
> = {
  [ProperStatus.Delivering]: ['order.deliveryStatus3', delivering],
  [ProperStatus.ReadyForPickUp]: ['order.deliveryStatus6', done],
  [ProperStatus.Completed]: completed,
  [ProperStatus.Collected]: completed,
  [ProperStatus.Delivered]: completed,
  [ProperStatus.Cancelled]: cancelled,
  [ProperStatus.Failed]: cancelled,
  [ProperStatus.NoShow]: cancelled,
};

/** A label with the status of an order. */
export function OrderStatus({
  status = '',
  containerStyle,
}: {
  status?: string;
  containerStyle?: StyleProp<ViewStyle>;
}) {
  const [text, backgroundColor] = statusStyles[status] ?? (['order.deliveryStatus0', processing] as const);
  return (
    <View style={[styles.box, { backgroundColor }, containerStyle]}>
      <Text testID={TestIds.txtOrderStatus} style={styles.text}>
        {I18n.t(text)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignSelf: 'flex-start', borderRadius: 5, paddingHorizontal: 5, paddingBottom: 2 },
  text: { ...textStyles.bright, color: palette.onDark },
});
