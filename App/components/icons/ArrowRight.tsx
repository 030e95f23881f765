import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { featureColors } from '@/components/theme';
import { ArrowRightSvg } from './SvgIcons';

interface Props {
  type?: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ViewStyle>;
}

const SIZES: Readonly<Record<string, number | undefined>> = { min: 14, mid: 16 };

/** The centre of the arrow, which is drawn at a fixed size in the corner of its box. */
const MIDDLE = { x: 3.7, y: 7.5 };

/** Indicates that there is more. Not a button itself. */
export function ArrowRight({ type = 'max', color = featureColors.black, style, iconStyle }: Props) {
  const size = SIZES[type] ?? 18;
  const centred = { transform: [{ translateX: size / 2 - MIDDLE.x }, { translateY: size / 2 - MIDDLE.y }] };
  return (
    <View style={[styles.box, style]}>
      <View style={[centred, iconStyle]}>
        <ArrowRightSvg color={color} size={size} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
});
