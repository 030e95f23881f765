import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { SearchSvg } from '@/components/icons/SvgIcons';
import { palette } from '@/components/theme';

interface Props {
  type?: 'min' | 'mid' | 'max' | 'homePageSize';
  color?: string;
  /** How far the search box is open, from 0 to 1. In a closed one the icon is white. */
  anim?: SharedValue<number>;
  style?: StyleProp<ViewStyle>;
}

const SMALL_ICON_SIZE = 13;
const ICON_SIZE = 24;
/** From here on the box counts as opening. */
const OPENING = 0.01;

function Opening({ size, color, anim }: { size: number; color?: string; anim: SharedValue<number> }) {
  const colored = useAnimatedStyle(() => ({ opacity: interpolate(anim.value, [OPENING, 1], [0, 1], 'clamp') }));
  const white = useAnimatedStyle(() => ({ opacity: interpolate(anim.value, [0, OPENING], [1, 0], 'clamp') }));
  return (
    <>
      <Animated.View style={colored}>
        <SearchSvg size={size} color={color} />
      </Animated.View>
      <Animated.View style={[styles.over, white]}>
        <SearchSvg size={ICON_SIZE} color={palette.onDark} />
      </Animated.View>
    </>
  );
}

/** The search icon. */
export function ISearch({ type = 'mid', color, anim, style }: Props) {
  const size = type === 'min' ? SMALL_ICON_SIZE : ICON_SIZE;
  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      {anim ? <Opening size={size} color={color} anim={anim} /> : <SearchSvg size={size} color={color} />}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  over: { position: 'absolute' },
});
