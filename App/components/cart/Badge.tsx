import { StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';
import { useCartBadge } from '@/components/stepper/cartBadge';
import { palette, textStyles } from '@/components/theme';
import { createAnimatedStyles, AnimatedView, useReducedMotion } from '@/platform/motion';
import { isExpressNow } from '@/store/cart/selectors';
import { useAddedCount } from './useAddedCount';

/** The cart's item count, in the corner of its icon. It pops when a product arrives. */
export function Badge({ focused }: { focused: boolean }) {
  const text = useCartBadge();
  const isExpress = useSelector(isExpressNow);
  const arrivals = useAddedCount(!focused);
  const isCalm = useReducedMotion();
  if (!text) return null;
  return (
    <AnimatedView
      key={arrivals}
      // The bubble remounts for each arriving product, which would cancel a tap in progress.
      pointerEvents="none"
      style={[
        styles.bubble,
        text.length > 2 ? styles.wider : !isExpress && text.length > 1 && styles.wide,
        arrivals > 0 && !isCalm && popping.bubble,
      ]}
    >
      <Text allowFontScaling={false} style={styles.text}>
        {text}
      </Text>
    </AnimatedView>
  );
}

const BADGE_SIZE = 18;

const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    top: 0,
    right: -2,
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    alignItems: 'center',
    borderRadius: BADGE_SIZE / 2,
    backgroundColor: palette.alert,
  },
  wide: { right: -8, width: 24 },
  wider: { right: -20, width: 36 },
  // The number may be wider than its bubble, and must not wrap.
  text: {
    ...textStyles.tag,
    width: 36,
    lineHeight: BADGE_SIZE,
    textAlign: 'center',
    color: palette.onDark,
  },
});

const scaleStyle = (scale: number) => ({ transform: [{ scale }] });
const popping = createAnimatedStyles({
  bubble: {
    animationName: { '0%': scaleStyle(0.8), '35%': scaleStyle(1.14), '65%': scaleStyle(0.96), '100%': scaleStyle(1) },
    animationDuration: 450,
    animationTimingFunction: 'ease-out',
  },
});
