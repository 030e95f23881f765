/*
 * Draws a switch as a coloured track with a knob that slides by a CSS transition whenever `isOn`
 * changes.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { palette, blackAlpha } from '@/components/theme';
import { testID } from '@/utils/testIds';

/** Shows whether something is on. The row around it handles touches. */
export const Toggle = ({ isOn, id }: { isOn: boolean; id?: string }) => (
  <View {...testID(id)} style={[styles.track, isOn && styles.on]}>
    <Animated.View style={[animatedStyles.knob, isOn && styles.right]} />
  </View>
);

/**
 * The padding leaves 48 - 2 * 3 = 42 points for a knob of 22, so it travels 20. Change these sizes
 * together.
 */
const styles = StyleSheet.create({
  track: { width: 48, height: 28, padding: 3, borderRadius: 14, backgroundColor: palette.faded },
  on: { backgroundColor: palette.active },
  right: { transform: [{ translateX: 20 }] },
});
/**
 * The knob starts with an explicit `translateX` of 0, so that the transition has a value to move
 * from and back to.
 */
const animatedStyles = css.create({
  knob: {
    width: 22,
    height: 22,
    borderRadius: 11,
    backgroundColor: palette.card,
    boxShadow: `0 1px 3px ${blackAlpha(0.25)}`,
    transform: [{ translateX: 0 }],
    transitionProperty: 'transform',
    transitionDuration: 150,
  },
});
