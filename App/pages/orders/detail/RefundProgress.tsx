import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import {
  DeliveryStatus,
  getRefundStatusName,
  getReturnDeliveryStatus,
  REFUND_STATUS,
} from '@/utils/orders/OrderStatusModel';
import { dayOf } from './refunds';

interface Props {
  refundStatus?: string;
  refundType?: string;
  /** When each of the two stations was reached. */
  refundDateStart?: string;
  refundDateEnd?: string;
}

function reachedOf(state?: string) {
  const step = getReturnDeliveryStatus(state);
  if (step === DeliveryStatus.Completed) return 2;
  return step === DeliveryStatus.Processing ? 0 : 1;
}

/** How far a request is. */
export function RefundProgress({ refundStatus, refundType = '', refundDateStart, refundDateEnd }: Props) {
  if (refundStatus === REFUND_STATUS.Rejected)
    return (
      <View style={styles.rejected}>
        <View style={styles.bar} />
        <Image source={Images.cancelIconV2} style={styles.icon} />
        <Text style={styles.quiet}>{refundStatus}</Text>
        <Text style={styles.quiet}>{dayOf(refundDateStart)}</Text>
      </View>
    );
  const reached = reachedOf(refundStatus);
  return (
    <View style={styles.stations}>
      <View style={[styles.between, reached === 2 && styles.achieved]} />
      {[refundDateStart, refundDateEnd].map((date, at) => (
        <View key={at} style={styles.station}>
          <View style={[styles.dot, at < reached && styles.achieved]}>
            {at < reached && <Image source={Images.achievedIconWhite} style={styles.tick} />}
          </View>
          <Text style={reached < at ? styles.quiet : styles.name}>{getRefundStatusName(at, refundType)}</Text>
          {!!date && at < reached && <Text style={styles.date}>{dayOf(date)}</Text>}
        </View>
      ))}
    </View>
  );
}

const DOT = 25;
const styles = StyleSheet.create({
  stations: { flexDirection: 'row', paddingVertical: 8 },
  station: { flex: 1, alignItems: 'center', gap: 4 },
  between: {
    position: 'absolute',
    top: 8 + DOT / 2 - 1,
    left: '25%',
    width: '50%',
    height: 3,
    backgroundColor: palette.disabled,
  },
  dot: {
    width: DOT,
    height: DOT,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DOT / 2,
    backgroundColor: palette.disabled,
  },
  achieved: { backgroundColor: palette.active },
  tick: { width: 16, height: 16 },
  name: textStyles.label,
  quiet: { ...textStyles.label, color: palette.quietText },
  date: textStyles.caption,
  rejected: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 8 },
  bar: { flex: 1, height: 3, backgroundColor: palette.disabled },
  icon: { width: 24, height: 24 },
});
