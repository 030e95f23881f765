/*
 * Draws a rounded button with a translated label and the total number of items. It keeps no state:
 * the parent's `onPress` has to lengthen the list, and the parent also decides when the button
 * disappears.
 */
import { StyleSheet, Text } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

/** Shows all items of a list that is cut off after the first few. */
export const ViewAllBtn = ({ count, onPress }: { count: number; onPress: () => void }) => (
  <Touchable {...testID(TestIds.btnOrderViewAll)} visibleSize={36} onPress={onPress} style={styles.button}>
    <Text style={styles.text}>{`${I18n.t('viewAll')} (${count})`}</Text>
  </Touchable>
);

/**
 * The radius of 18 is half the height of 36, which makes the ends round. `visibleSize` above
 * repeats that height, so change them together.
 */
const styles = StyleSheet.create({
  button: {
    alignSelf: 'center',
    height: 36,
    justifyContent: 'center',
    paddingHorizontal: 22,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 18,
    backgroundColor: palette.card,
  },
  text: textStyles.link,
});
