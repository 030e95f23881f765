import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import { TitleBar } from '../TitleBar';
import { SectionIcon } from './SectionIcon';

interface Props {
  content?: string;
  isVirtual?: boolean;
  title?: string;
}

/** A supplier's remarks about the delivery. */
export function DeliveryDirect({ content, isVirtual = false, title }: Props) {
  if (!content) return null;
  const isCCS = FeatureFlags.enableCCSLayout();
  const defaultTitle = isCCS ? 'ccs.deliveryRemarks' : 'checkout$.deliveryRemarks';
  return (
    <View {...testID(TestIds.viewDeliveryRemark)}>
      <TitleBar
        icon={<SectionIcon name={isVirtual ? 'deliveryDirect' : isCCS ? 'deliveryRemark' : 'deliveryCar'} />}
        title={title ?? I18n.t(isVirtual ? 'checkout$.virtualProductDelivery' : defaultTitle)}
        color={palette.text}
        deliveryDetail
      />
      <Text style={[styles.text, isCCS && styles.ccs]}>{content}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  text: { ...textStyles.caption, paddingBottom: 8, paddingLeft: 28 },
  ccs: { ...textStyles.body, paddingLeft: 10, color: palette.quietText },
});
