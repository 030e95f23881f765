import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette, featureColors } from '@/components/theme';
import { Touchable } from './Touchable';

type Props = {
  type?: 'min' | 'mid' | 'max';
  checked?: boolean;
  style?: StyleProp<ViewStyle>;
} & ({ onPress?: undefined } | { onPress: () => void; accessibilityLabel: string });

const RADIO_SIZES = { min: 16, mid: 18, max: 22 };

/** A radio button. Without `onPress`, it only shows the state of its row. */
export function IRadio({ type = 'max', checked = false, style, ...press }: Props) {
  const size = RADIO_SIZES[type];
  const box = [styles.box, { width: size, height: size }, style];
  // Rounded, because fractional radii distort the circles a little.
  const circleStyle = (radiusAtMax: number) => {
    const borderRadius = Math.round((radiusAtMax * size) / RADIO_SIZES.max);
    return { width: 2 * borderRadius, height: 2 * borderRadius, borderRadius };
  };
  const radioMark = (
    <View style={[styles.ring, circleStyle(10)]}>{checked && <View style={[styles.dot, circleStyle(6)]} />}</View>
  );
  if (!press.onPress) return <View style={box}>{radioMark}</View>;
  return (
    <Touchable {...press} role="radio" aria-checked={checked} visibleSize={size} style={box}>
      {radioMark}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  ring: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderColor: featureColors.chips.ring },
  dot: { backgroundColor: palette.active },
});
