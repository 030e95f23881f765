/*
 * Shows a round icon: a still leaf for guests, or the picture of the member's tier with a swinging
 * motion. The motion is declared once as CSS keyframes and needs no React state or timers. The
 * component merely switches it between running and paused.
 */
import { useIsFocused } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import Animated, { css, useReducedMotion } from 'react-native-reanimated';
import { Image } from '@/components/kit/image';
import { palette } from '@/components/theme';
import { Images } from '@/images';
import type { Profile } from '@/services/account/records';
import { TestIds, testID } from '@/utils/testIds';
import { tierIcon } from './tierIcon';

/** The leaf icon of the member's tier, animated now and then while its screen is focused. For guests it is static. */
export function MemberIcon({ member }: { member?: Profile }) {
  // Both hooks stand before the early return for guests, because React needs the same hooks on
  // each render, also when a guest logs in.
  const isInFront = useIsFocused();
  const isCalm = useReducedMotion();
  if (!member)
    return (
      <View {...testID(TestIds.homeViewCfLoginCircleBg)} style={[styles.disc, styles.guest]}>
        <Image source={Images.cashleafNotLoginIcon} style={styles.guestLeaf} />
      </View>
    );
  // Pausing stops the leaf at its present angle, and it goes on from there.
  return (
    <View style={styles.disc}>
      <Animated.View style={[stirring.leaf, { animationPlayState: isInFront && !isCalm ? 'running' : 'paused' }]}>
        <Image source={tierIcon(member)} style={styles.leaf} />
      </Animated.View>
    </View>
  );
}

const ICON_SIZE = 34;
const styles = StyleSheet.create({
  disc: {
    width: ICON_SIZE,
    height: ICON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: ICON_SIZE / 2,
    backgroundColor: palette.card,
  },
  guest: { backgroundColor: palette.brandTint },
  guestLeaf: { width: 18, height: 18 },
  leaf: { width: 24, height: 24 },
});

const rotationStyle = (rotate: string) => ({ transform: [{ rotate }] });
/**
 * In each round of 6000 ms the leaf moves for the first 24%, or 1440 ms, and rests for the other
 * 4560 ms. It starts and ends at 0deg, so the loop repeats without a jump.
 */
const stirring = css.create({
  leaf: {
    // The leaf swings around its stalk.
    transformOrigin: '15% 90%',
    animationName: {
      '0%': rotationStyle('0deg'),
      '5%': rotationStyle('-10deg'),
      '12%': rotationStyle('8deg'),
      '18%': rotationStyle('-4deg'),
      '24%': rotationStyle('0deg'),
      '100%': rotationStyle('0deg'),
    },
    animationDuration: 6000,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
  },
});
