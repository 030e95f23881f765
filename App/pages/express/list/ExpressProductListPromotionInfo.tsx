import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

/** The title and description of an offer, above its products. */
export const ExpressProductListPromotionInfo = ({ title, description }: { title?: string; description?: string }) => (
  <View style={styles.box}>
    {!!title && (
      <Text {...testID(TestIds.deliveryExpressModeTextPLPPromotionTitle)} style={styles.title}>
        {title}
      </Text>
    )}
    {!!description && (
      <Text {...testID(TestIds.deliveryExpressModeTextPLPPromotionDescription)} style={textStyles.body}>
        {description}
      </Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  box: { gap: 8, paddingTop: 5, paddingHorizontal: 10, paddingBottom: 10 },
  title: { ...textStyles.subheading, color: palette.brand },
});
