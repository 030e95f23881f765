import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { formatDeliveryDate } from './formatDeliveryDate';

interface Props {
  /** Whether the supplier delivers it, on its own schedule. */
  isSDD?: boolean;
  fastestDeliveryDate?: string;
}

/** The earliest date on which the supplier can deliver the product. */
export const DetailFastestDeliveryDate = ({ isSDD = false, fastestDeliveryDate = '' }: Props) =>
  isSDD && fastestDeliveryDate ? (
    <Text style={styles.date}>
      {I18n.t('goodsDetail.deliveryTimeLabel', { n: formatDeliveryDate(fastestDeliveryDate) })}
    </Text>
  ) : null;

const styles = StyleSheet.create({
  date: { ...textStyles.body, paddingBottom: 12, paddingHorizontal: 15, backgroundColor: palette.brandTint },
});
