import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Shimmer } from '@/components/loading/Shimmer';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import type { DeliveryGroup } from '@/utils/cart/deliveryGroups';
import { toTimestamp } from '@/utils/dates/clock';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';
import { TitleBar } from '../TitleBar';
import { SectionIcon } from './SectionIcon';

interface Props {
  title: string;
  cardViewTitle?: string;
  /** Shown when no day is known. */
  cardViewMsg?: string;
  fastestDeliveryDate?: string;
  flagshipStoreEarliestDelivery?: string;
  groupItem: Pick<DeliveryGroup, 'code'>;
  isLoading?: boolean;
}

/** When a supplier delivers its products. The shopper can't choose the time. */
export function DeliveryUnClickable({
  title,
  cardViewTitle,
  cardViewMsg,
  fastestDeliveryDate,
  flagshipStoreEarliestDelivery,
  groupItem,
  isLoading = false,
}: Props) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const isSuppliers = useSelector(({ cart }: RootState) =>
    Boolean(
      cart.currentCart.consignmentDeliveries?.some(
        ({ supplier, rozoravoDelivery }) => supplier?.code && supplier.code === groupItem.code && !rozoravoDelivery,
      ),
    ),
  );
  if (isLoading) return <Shimmer />;
  const isReadable = Boolean(fastestDeliveryDate) && !Number.isNaN(toTimestamp(fastestDeliveryDate));
  const day = isReadable
    ? formatDeliveryTimeslot({ startDate: fastestDeliveryDate }, lang, false, 'express')
    : !isSuppliers && flagshipStoreEarliestDelivery;
  return (
    <View style={styles.section}>
      <TitleBar icon={<SectionIcon name="orderHomeDelivery" />} title={title} color={palette.text} deliveryDetail />
      <View style={styles.card}>
        {!!cardViewTitle && <Text style={styles.title}>{cardViewTitle}</Text>}
        {day ? (
          <>
            <Text style={styles.title}>{I18n.t('checkout$.earliestDelivery')}</Text>
            <Text style={styles.day}>{day}</Text>
          </>
        ) : (
          <Text style={styles.day}>{cardViewMsg}</Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingBottom: 12 },
  card: { gap: 2, padding: 12, borderWidth: 1, borderColor: palette.line, borderRadius: 8 },
  title: textStyles.caption,
  day: textStyles.label,
});
