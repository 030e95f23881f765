import { StyleSheet, View, type ViewProps } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { palette } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { getDetailSwiperImageSize } from './pictures/slides';

interface Size {
  width?: number | `${number}%`;
  height?: number;
}

/** A block that shimmers where something is on its way. */
const Block = ({ width = '60%', height = 14 }: Size) => <Animated.View style={[shimmer.block, { width, height }]} />;

/** As high as the pictures, so that nothing jumps when they come. */
export function ProductDetailImagesSkeleton({ style, ...view }: ViewProps) {
  const { height } = getDetailSwiperImageSize(usePaneWidth());
  return (
    <View aria-hidden {...view} style={[styles.images, { height }, style]}>
      <Block width={140} height={140} />
    </View>
  );
}

export const ProductDetailSummarySkeleton = (view: ViewProps) => (
  <View aria-hidden {...view}>
    <View style={styles.line}>
      <Block />
    </View>
    <View style={styles.next}>
      <Block width={100} />
    </View>
  </View>
);

export const SectionSkeleton = () => (
  <View style={styles.band}>
    <Block width={100} />
    <View style={styles.card}>
      <View style={styles.picture}>
        <Block width={70} height={70} />
      </View>
      <View style={styles.lines}>
        {[0, 1, 2].map((line) => (
          <Block key={line} width="100%" />
        ))}
      </View>
    </View>
  </View>
);

export function ProductDetailContentSkeleton() {
  const width = usePaneWidth();
  return (
    <View aria-hidden style={styles.content}>
      <View style={styles.next}>
        <Block width={width - 30} />
      </View>
      {[0, 1].map((row) => (
        <View key={row} style={styles.ends}>
          <Block width={100} />
          <Block width={120} />
        </View>
      ))}
      <View style={styles.line}>
        <Block />
      </View>
      <SectionSkeleton />
      <SectionSkeleton />
    </View>
  );
}

const styles = StyleSheet.create({
  images: { alignItems: 'center', paddingTop: 20, backgroundColor: palette.card },
  line: { marginVertical: 20, marginLeft: 10 },
  next: { marginLeft: 10 },
  content: { paddingTop: 15, backgroundColor: palette.card },
  ends: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 20, marginHorizontal: 10 },
  band: { paddingTop: 10, paddingHorizontal: 10, backgroundColor: palette.page },
  card: { flexDirection: 'row', marginVertical: 10, padding: 10, borderRadius: 12, backgroundColor: palette.card },
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  lines: { flex: 2, gap: 10, justifyContent: 'center' },
});
const shimmer = css.create({
  block: {
    borderRadius: 8,
    backgroundColor: palette.fill,
    animationName: { from: { opacity: 1 }, '50%': { opacity: 0.5 }, to: { opacity: 1 } },
    animationDuration: 1400,
    animationIterationCount: 'infinite',
  },
});
