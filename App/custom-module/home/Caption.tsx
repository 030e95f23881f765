import { StyleSheet, Text } from 'react-native';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { palette, blackAlpha, textStyles } from '@/components/theme';

/** Text along the upper edge of an image. The shop's staff put it on any image, so it has its own dark background. */
export const Caption = ({ children }: { children?: string }) =>
  !!children && (
    <GradientBackground colors={[blackAlpha(0.5), blackAlpha(0)]} style={styles.shade}>
      <Text numberOfLines={2} style={styles.text}>
        {children}
      </Text>
    </GradientBackground>
  );

const styles = StyleSheet.create({
  shade: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    paddingTop: 10,
    paddingHorizontal: 7,
    paddingBottom: 24,
    pointerEvents: 'none',
  },
  text: {
    ...textStyles.label,
    color: palette.onDark,
    textShadowColor: blackAlpha(0.6),
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 3,
  },
});
