import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from './Touchable';

type Props = {
  type?: 'min' | 'mid' | 'max';
  checked?: boolean;
  style?: StyleProp<ViewStyle>;
} & ({ onPress?: undefined } | { onPress: () => void; accessibilityLabel: string });

const SIDES = { min: 16, mid: 18, max: 22 };

/** The mark of a choice. Without `onPress` it only shows what its row decides. */
export function IRadio({ type = 'max', checked = false, style, ...press }: Props) {
  const side = SIDES[type];
  const box = [{ width: side, height: side }, style];
  const mark = (
    <View style={[styles.ring, { borderRadius: side / 2 }]}>
      {checked && <View style={[styles.dot, { borderRadius: side / 2 }]} />}
    </View>
  );
  if (!press.onPress) return <View style={box}>{mark}</View>;
  return (
    <Touchable {...press} role="radio" aria-checked={checked} drawn={side} style={box}>
      {mark}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  ring: { flex: 1, margin: 1, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderColor: '#D2D2D2' },
  dot: { width: '60%', height: '60%', backgroundColor: '#3FA7F3' },
});
