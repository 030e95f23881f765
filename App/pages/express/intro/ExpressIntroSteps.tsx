import { StyleSheet, Text, View } from 'react-native';
import { DynamicHeightImage, Image } from '@/components/kit/image';
import { textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { Images } from '@/images';
import type { ExpressIntroComponent } from '@/services/express/records';
import { TestIds, testID } from '@/utils/testIds';

/** An image with the steps of express shopping. */
export const ExpressIntroSteps = ({ item: { title, image } }: { item: ExpressIntroComponent }) => (
  <View>
    {!!title && (
      <View {...testID(TestIds.deliveryExpressModeViewIntroStepView)} style={styles.head}>
        <Image source={Images.step_title_left} style={styles.left} />
        <Text role="heading" {...testID(TestIds.deliveryExpressModeTextIntroStepTitle)} style={styles.title}>
          {title}
        </Text>
        <Image source={Images.step_title_right} style={styles.right} />
      </View>
    )}
    {!!image && (
      <DynamicHeightImage testID={TestIds.deliveryExpressModeImageExpressBanner} uri={image} maxWidth={COLUMN_WIDTH} />
    )}
  </View>
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10, padding: 16 },
  left: { width: 92, height: 33 },
  right: { width: 32, height: 15 },
  title: { ...textStyles.total, flexShrink: 1, textAlign: 'center' },
});
