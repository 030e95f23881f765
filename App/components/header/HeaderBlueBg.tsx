import { memo, useId } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { palette } from '@/components/theme';

/** A blue background with a soft wave, stretched to fill its box. */
export const HeaderBlueBg = memo(({ style }: { style?: StyleProp<ViewStyle> }) => {
  const id = useId();
  const backgroundId = `${id}ground`;
  const waveId = `${id}wave`;
  return (
    <View style={[style, styles.ground]}>
      <Svg width="100%" height="100%" viewBox="0 0 375 64" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={backgroundId} x1={0.7} y1={0} x2={0.3} y2={1}>
            <Stop offset={0} stopColor="#6387E9" />
            <Stop offset={1} stopColor="#2744C6" />
          </LinearGradient>
          <LinearGradient id={waveId} x1={0.5} y1={0} x2={0.5} y2={1}>
            <Stop offset={0} stopColor="#517BE5" />
            <Stop offset={1} stopColor="#1E3CC1" />
          </LinearGradient>
        </Defs>
        <Path d="M0 0h375v64H0z" fill={`url(#${backgroundId})`} />
        <Path d="M0 0h195c-1 14 9 20 2 33S152 47 138 64H0z" fill={`url(#${waveId})`} opacity={0.577} />
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({
  // Without a colour, browsers show the page below a header that doesn't end at a whole pixel.
  ground: { pointerEvents: 'none', backgroundColor: palette.brand },
});
