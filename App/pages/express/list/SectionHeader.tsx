import { StyleSheet, Text } from 'react-native';
import { ArrowForWard } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  title: string;
  onPress: () => void;
}

/** The name of a subcategory, which opens the list of all its products. */
export const SectionHeader = ({ title, onPress }: Props) => (
  <Touchable
    {...testID(TestIds.btnPlpExpressproductlistscreenTouchableOpacity1)}
    role="link"
    visibleSize={HEIGHT}
    onPress={onPress}
    style={styles.row}
  >
    <Text style={textStyles.subheading}>{title}</Text>
    <ArrowForWard thin type="min" color={palette.text} />
  </Touchable>
);

const HEIGHT = 40;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: HEIGHT,
    paddingHorizontal: 10,
  },
});
