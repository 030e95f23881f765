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
  const isInFront = useIsFocused();
  const isCalm = useReducedMotion();
  if (!member)
    return (
      <View {...testID(TestIds.homeViewCfLoginCircleBg)} style={[styles.disc, styles.guest]}>
        <Image source={Images.cashleafNotLoginIcon} style={styles.guestLeaf} />
      </View>
    );
  return (
    <View style={styles.disc}>
      <Animated.View style={[stirring.leaf, { animationPlayState: isInFront && !isCalm ? 'running' : 'paused' }]}>
        <Image source={tierIcon(member)} style={styles.leaf} />
      </Animated.View>
    </View>
  );
}

const SIDE = 34;
const styles = StyleSheet.create({
  disc: {
    width: SIDE,
    height: SIDE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIDE / 2,
    backgroundColor: palette.card,
  },
  guest: { backgroundColor: palette.brandTint },
  guestLeaf: { width: 18, height: 18 },
  leaf: { width: 24, height: 24 },
});

const turned = (rotate: string) => ({ transform: [{ rotate }] });
const stirring = css.create({
  leaf: {
    // The leaf swings around its stalk.
    transformOrigin: '15% 90%',
    animationName: {
      '0%': turned('0deg'),
      '5%': turned('-10deg'),
      '12%': turned('8deg'),
      '18%': turned('-4deg'),
      '24%': turned('0deg'),
      '100%': turned('0deg'),
    },
    animationDuration: 6000,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
  },
});
