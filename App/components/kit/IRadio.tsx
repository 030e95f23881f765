import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette, featureColors } from '@/components/theme';
import { Touchable } from './Touchable';

type Props = {
  type?: 'min' | 'mid' | 'max';
  checked?: boolean;
  style?: StyleProp<ViewStyle>;
} & ({ onPress?: undefined } | { onPress: () => void; accessibilityLabel: string });

const SIDES = { min: 16, mid: 18, max: 22 };

/** A radio button. Without `onPress`, it only shows the state of its row. */
export function IRadio({ type = 'max', checked = false, style, ...press }: Props) {
  const side = SIDES[type];
  const box = [styles.box, { width: side, height: side }, style];
  // Rounded, because fractional radii distort the circles a little.
  const circle = (radiusAtMax: number) => {
    const borderRadius = Math.round((radiusAtMax * side) / SIDES.max);
    return { width: 2 * borderRadius, height: 2 * borderRadius, borderRadius };
  };
  const mark = <View style={[styles.ring, circle(10)]}>{checked && <View style={[styles.dot, circle(6)]} />}</View>;
  if (!press.onPress) return <View style={box}>{mark}</View>;
  return (
    <Touchable {...press} role="radio" aria-checked={checked} drawn={side} style={box}>
      {mark}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  ring: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderColor: featureColors.chips.ring },
  dot: { backgroundColor: palette.active },
});
