import { StyleSheet, View, type ViewProps } from 'react-native';
import { Rating } from '@/components/kit/Rating';
import { Shimmer } from '@/components/loading/Shimmer';
import { getDetailSwiperImageSize } from '@/components/product-page/pictures/slides';
import { palette } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { TestIds, testID } from '@/utils/testIds';

/** As high as the images, so that nothing shifts when they load. */
export function ProductDetailImagesSkeleton({ style, ...view }: ViewProps) {
  // Measured from the pane, not the window, so the height also fits when the page fills only part
  // of the screen.
  const { height } = getDetailSwiperImageSize(usePaneWidth());
  // The caller's style comes last and can override even the computed height. The other props
  // follow aria-hidden, so they can replace that too.
  return (
    <View aria-hidden {...view} style={[styles.images, { height }, style]}>
      <Shimmer width={140} height={140} />
    </View>
  );
}

export const ProductDetailSummarySkeleton = (view: ViewProps) => (
  <View aria-hidden {...view}>
    <View style={styles.line}>
      <Shimmer />
    </View>
    <View style={styles.next}>
      <Shimmer width={100} />
    </View>
  </View>
);

/**
 * Imitates a heading with one card below it, a picture on the left and three lines of text on the
 * right.
 */
const SectionSkeleton = () => (
  <View style={styles.band}>
    <Shimmer width={100} />
    <View style={styles.card}>
      <View style={styles.picture}>
        <Shimmer width={70} height={70} />
      </View>
      <View style={styles.lines}>
        {[0, 1, 2].map((line) => (
          <Shimmer key={line} width="100%" />
        ))}
      </View>
    </View>
  </View>
);

/**
 * The row of stars is the real rating component at 0, so it takes up the same room as the stars of
 * a loaded review.
 */
export const ReviewSkeleton = () => (
  <View style={styles.review}>
    <View {...testID(TestIds.viewSkeletonFirstRow)} style={styles.stars}>
      <Shimmer width={100} />
      <Rating rating={0} useV3 fromPDP />
    </View>
    <Shimmer width="100%" />
    <Shimmer width="80%" />
    <Shimmer width="40%" />
  </View>
);

export function ProductDetailContentSkeleton() {
  // The first bar is 30 narrower than the pane: at 390 it is 360 wide, which with its left margin
  // of 10 leaves 20 free on the right.
  const width = usePaneWidth();
  return (
    <View aria-hidden style={styles.content}>
      <View style={styles.next}>
        <Shimmer width={width - 30} />
      </View>
      {[0, 1].map((row) => (
        <View key={row} style={styles.ends}>
          <Shimmer width={100} />
          <Shimmer width={120} />
        </View>
      ))}
      <View style={styles.line}>
        <Shimmer />
      </View>
      <SectionSkeleton />
      <SectionSkeleton />
    </View>
  );
}

/**
 * `picture` and `lines` share a card 1 to 2. In a pane of 390, the paddings of band and card leave
 * 350, so about 117 go to the picture and 233 to the text.
 */
const styles = StyleSheet.create({
  images: { alignItems: 'center', paddingTop: 20, backgroundColor: palette.card },
  line: { marginVertical: 20, marginLeft: 10 },
  next: { marginLeft: 10 },
  content: { paddingTop: 15, backgroundColor: palette.card },
  ends: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 20, marginHorizontal: 10 },
  band: { paddingTop: 10, paddingHorizontal: 10, backgroundColor: palette.page },
  card: { flexDirection: 'row', marginVertical: 10, padding: 10, borderRadius: 12, backgroundColor: palette.card },
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  review: { gap: 10, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  stars: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  lines: { flex: 2, gap: 10, justifyContent: 'center' },
});
