/*
 * Draws a tab's icon in the active or inactive colour and plays its animation when the tab gains
 * focus. Each entry of tabAnimations pairs an image with a motion, and the component receives such
 * an entry as its source. The animation is pure style: adding the motion starts it and removing it
 * ends it, so no state or timer is needed.
 */
import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { Images } from '@/images';
import { createAnimatedStyles, AnimatedView, useReducedMotion } from '@/platform/motion';
import { TAB_COLORS } from './tabColors';

/**
 * Every keyframe is a complete transform, so the steps of one animation should keep to the same
 * kind of transform to blend smoothly.
 */
const turned = (rotate: string) => ({ transform: [{ rotate }] });
const scaled = (scale: number) => ({ transform: [{ scale }] });

/**
 * The icons' animations: the house rocks from side to side, the shelves shrink and grow, the heart beats and the person
 * nods.
 */
const motions = createAnimatedStyles({
  home: {
    animationName: {
      '0%': turned('0deg'),
      '13%': turned('6deg'),
      '25%': turned('-6deg'),
      '38%': turned('6deg'),
      '50%': turned('-6deg'),
      '63%': turned('6deg'),
      '75%': turned('-6deg'),
      '88%': turned('3deg'),
      '100%': turned('0deg'),
    },
    animationDuration: 400,
    animationDelay: 260,
  },
  category: {
    animationName: { '0%': scaled(1), '30%': scaled(0.8), '65%': scaled(1.08), '100%': scaled(1) },
    animationDuration: 400,
  },
  list: {
    animationName: {
      '0%': scaled(1),
      '20%': scaled(1.15),
      '40%': scaled(1),
      '60%': scaled(1.15),
      '100%': scaled(1),
    },
    animationDuration: 600,
  },
  account: {
    animationName: {
      '0%': { transform: [{ translateY: 0 }] },
      '40%': { transform: [{ translateY: 2.5 }] },
      '100%': { transform: [{ translateY: 0 }] },
    },
    animationDuration: 400,
  },
});

/** Each tab's icon, with the animation that runs when the tab is focused. */
export const tabAnimations = {
  Explore: { icon: Images.homeTabIcon, motion: motions.home },
  Category: { icon: Images.categoryTabIcon, motion: motions.category },
  MyList: { icon: Images.myListTabIcon, motion: motions.list },
  Account: { icon: Images.accountIcon, motion: motions.account },
};

interface Props {
  isFocused: boolean;
  /**
   * One whole entry of tabAnimations, so an image can't be combined with a motion by hand.
   */
  source: (typeof tabAnimations)[keyof typeof tabAnimations];
  /** Moves the icon a little higher. */
  isMyListIcon?: boolean;
}

/**
 * Without focus, or when the user prefers reduced motion, the style is false, which React Native
 * ignores. The colour still changes, so the selected tab remains recognizable.
 */
export function TabBarIcon({ isFocused, source: { icon, motion }, isMyListIcon = false }: Props) {
  const prefersReducedMotion = useReducedMotion();
  return (
    <View style={isMyListIcon ? styles.myList : styles.box}>
      <AnimatedView style={isFocused && !prefersReducedMotion && motion}>
        <Image source={icon} color={isFocused ? TAB_COLORS.active : TAB_COLORS.inactive} style={styles.icon} />
      </AnimatedView>
    </View>
  );
}

/**
 * The heart's box takes up 1.5 + 30 + 4 = 35.5 in height, almost the 36 of the others, so the
 * labels stay nearly level. Its centre lies at 1.5 + 15 = 16.5 instead of 18, which lifts the icon
 * by 1.5.
 */
const styles = StyleSheet.create({
  box: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center' },
  myList: { width: 30, height: 30, marginTop: 1.5, marginBottom: 4, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 28, height: 28 },
});
