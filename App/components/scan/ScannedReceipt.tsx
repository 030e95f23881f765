import { useIsFocused } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette } from '@/components/theme';
import { Images } from '@/images';
import { createAnimatedStyles, AnimatedView, useReducedMotion } from '@/platform/motion';

/** An animated receipt that is being scanned. It pauses while its screen is not focused. */
export function ScannedReceipt({ width }: { width: number }) {
  const isFocused = useIsFocused();
  const isCalm = useReducedMotion();
  return (
    <View aria-hidden style={{ width, height: width * 1.04 }}>
      <Image source={Images.receipt} style={styles.receipt} />
      <AnimatedView
        style={[styles.beam, animatedStyles.beam, { animationPlayState: isFocused && !isCalm ? 'running' : 'paused' }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  receipt: { width: '100%', height: '100%' },
  beam: {
    position: 'absolute',
    top: '4%',
    right: '4%',
    left: 0,
    height: 3,
    borderRadius: 2,
    backgroundColor: palette.active,
  },
});
const animatedStyles = createAnimatedStyles({
  beam: {
    animationName: { from: { top: '4%' }, to: { top: '92%' } },
    animationDuration: 1600,
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
    animationTimingFunction: 'ease-in-out',
  },
});
