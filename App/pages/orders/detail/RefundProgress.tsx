import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import {
  DeliveryStatus,
  getRefundStatusName,
  getReturnDeliveryStatus,
  getStatusTranslate,
  REFUND_STATUS,
} from '@/utils/orders/OrderStatusModel';
import { ProgressSteps } from './ProgressSteps';
import { formatRefundDate } from './refunds';

interface Props {
  refundStatus?: string;
  refundType?: string;
  /** When the first step was reached. */
  refundDateStart?: string;
  /** When the second step was reached. */
  refundDateEnd?: string;
}

function stepReached(state?: string) {
  const step = getReturnDeliveryStatus(state);
  if (step === DeliveryStatus.Completed) return 2;
  return step === DeliveryStatus.Processing ? 0 : 1;
}

/** The progress of a request. */
export function RefundProgress({ refundStatus, refundType = '', refundDateStart, refundDateEnd }: Props) {
  if (refundStatus === REFUND_STATUS.Rejected)
    return (
      <View style={styles.rejected}>
        <View style={styles.bar} />
        <Image source={Images.cancelIconV2} style={styles.icon} />
        <Text style={styles.quiet}>{getStatusTranslate(refundStatus)}</Text>
        <Text style={styles.quiet}>{formatRefundDate(refundDateStart)}</Text>
      </View>
    );
  const currentStep = stepReached(refundStatus);
  return (
    <View style={styles.progress}>
      <ProgressSteps
        reachedCount={currentStep}
        steps={[refundDateStart, refundDateEnd].map((date, index) => ({
          title: getRefundStatusName(index, refundType),
          date: date && index < currentStep ? formatRefundDate(date) : undefined,
          isDimmed: currentStep < index,
        }))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  progress: { paddingVertical: 8 },
  quiet: { ...textStyles.label, color: palette.quietText },
  rejected: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 8 },
  bar: { flex: 1, height: 3, backgroundColor: palette.disabled },
  icon: { width: 24, height: 24 },
});
