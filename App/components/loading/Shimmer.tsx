import Animated, { css } from 'react-native-reanimated';
import { palette } from '@/components/theme';

interface Props {
  width?: number | `${number}%`;
  height?: number | `${number}%`;
}

/** A shimmering placeholder for content that is loading. */
export const Shimmer = ({ width = '60%', height = 14 }: Props) => (
  <Animated.View style={[styles.block, { width, height }]} />
);

const styles = css.create({
  block: {
    borderRadius: 8,
    backgroundColor: palette.fill,
    animationName: { from: { opacity: 1 }, '50%': { opacity: 0.5 }, to: { opacity: 1 } },
    animationDuration: 1400,
    animationIterationCount: 'infinite',
  },
});
