/*
 * Shows banners in a horizontal strip that snaps to each one, and opens a banner when it is
 * pressed. Scroll events set the index and whether the end is reached. Both feed the counter and
 * the next automatic step, which scrolls the strip and so leads to new scroll events. The two
 * wrappers at the end choose the size and the test ID for the sections of a store's page.
 */
import { useIsFocused } from '@react-navigation/native';
import { useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, Text, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { ArrowForWard } from '@/components/icons/arrows';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { useBannerWidth } from '@/components/theme/DuoLayoutHooks';
import { useAutoplay } from '@/custom-module/home/carousel/useAutoplay';
import { mediaUrl } from '@/utils/cart/products';
import type { StoreComponent } from '@/utils/flagship/storePage';
import { TestIds, testID } from '@/utils/testIds';
import { openAllPromotions, openStoreBanner } from '../banners';

interface Props {
  /**
   * The uids serve as React keys, so they must differ within the list.
   */
  itemList: readonly StoreComponent[];
  width: number;
  height: number;
  id?: string;
  /** Whether to show a counter such as "1 / 3", which opens the page with all promotions. */
  showCountView?: boolean;
}

/**
 * Used between the banners and at both ends of the strip. With this equal spacing, an offset of
 * index * length puts a banner exactly GAP from the left edge.
 */
const GAP = 10;

/** Carousel of banners that have the same size. It advances automatically, except while it is touched. */
export function Carousel({ itemList, width, height, id, showCountView = false }: Props) {
  const strip = useRef<ComponentRef<typeof ScrollView>>(null);
  const isFocused = useIsFocused();
  const [isHeld, setHeld] = useState(false);
  // 0 until the first layout has been measured.
  const [availableWidth, setAvailableWidth] = useState(0);
  const [{ index, isAtEnd }, setPlace] = useState({ index: 0, isAtEnd: false });
  const length = width + GAP;
  // Three banners of width 300 give 3 * 310 + 10 = 940: the banners, two gaps between them and the
  // padding at both ends.
  const content = itemList.length * length + GAP;
  // If only one banner fits, the counter is placed on that banner.
  const freeSpace = availableWidth - width - GAP;
  // In a view of 375, a banner of 300 leaves 65, less than half its width, so the counter moves in
  // by 65 and lies on the banner. A banner of 184 leaves 181, so part of the next one is visible
  // and the counter stays near the view's edge.
  const corner = freeSpace < width / 2 ? Math.max(GAP, freeSpace) : GAP;

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { x } = nativeEvent.contentOffset;
    // Returning the previous object lets React skip the update for the many scroll events that
    // change neither value.
    setPlace((previous) => {
      // The index changes halfway between two banners. If several fit, the last one never reaches
      // the left edge: four of 184 in a view of 375 stop at offset 411, which rounds to index 2,
      // so the end needs its own flag. The 1 allows for fractional offsets.
      const next = { index: Math.round(x / length), isAtEnd: x + availableWidth >= content - 1 };
      return next.index === previous.index && next.isAtEnd === previous.isAtEnd ? previous : next;
    });
  };
  // From the end it goes back to the first banner.
  const scrollToNext = () => strip.current?.scrollTo({ x: isAtEnd ? 0 : (index + 1) * length });
  // Runs only if the page is focused and the banners don't all fit. Reaching the end may leave the
  // index as it was, and passing -1 there still makes the value change.
  useAutoplay(isFocused && !isHeld && content > availableWidth, isAtEnd ? -1 : index, scrollToNext);

  // This return must stay below the hooks, which React needs to run in the same order on each
  // render.
  if (itemList.length === 0) return null;
  return (
    <View>
      <ScrollView
        ref={strip}
        horizontal
        // If no banner is a link, the carousel itself can be focused, so that the arrow keys scroll it.
        tabIndex={itemList.some(({ link }) => link) ? undefined : 0}
        showsHorizontalScrollIndicator={false}
        snapToInterval={length}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScroll={handleScroll}
        onTouchStart={() => setHeld(true)}
        onTouchEnd={() => setHeld(false)}
        onTouchCancel={() => setHeld(false)}
        onLayout={({ nativeEvent }) => setAvailableWidth(nativeEvent.layout.width)}
        contentContainerStyle={styles.content}
      >
        {itemList.map((banner, index) => (
          <Touchable
            {...testID(id)}
            key={banner.uid}
            role={banner.link ? 'link' : 'img'}
            disabled={!banner.link}
            accessibilityLabel={banner.title ?? banner.name}
            onPress={() => openStoreBanner(banner, index)}
          >
            <View style={[styles.banner, { width, height }]}>
              <Image source={{ uri: mediaUrl(banner.picture) }} resizeMode="cover" style={StyleSheet.absoluteFill} />
            </View>
          </Touchable>
        ))}
      </ScrollView>
      {showCountView && (
        <Touchable
          visibleSize={24}
          onPress={() => openAllPromotions(itemList)}
          style={[styles.count, { right: corner + 8 }]}
        >
          <Text style={styles.countText}>
            {`${isAtEnd ? itemList.length : Math.min(index + 1, itemList.length)} / ${itemList.length}`}
          </Text>
          <ArrowForWard type="min" thin color={palette.onDark} />
        </Touchable>
      )}
    </View>
  );
}

const WIDE = 0.92 * 0.96;
const SQUARE = 184;

export function FlagshipCustomSectionCarousel({
  customSectionComponent,
}: {
  customSectionComponent: readonly StoreComponent[];
}) {
  // A banner width of 375 gives 375 * 0.8832 = 331.2, and a height of 138.
  const width = useBannerWidth() * WIDE;
  return (
    <Carousel
      itemList={customSectionComponent}
      width={width}
      height={width / 2.4}
      id={TestIds.btnFlagshipstoreComponentsFlagshipcustomsectioncarouselPressable1}
    />
  );
}

/**
 * The squares keep their size in any window, so a wider one shows more of them at once.
 */
export const FlagshipSquareBannerCarousel = ({
  squareBannerComponent,
}: {
  squareBannerComponent: readonly StoreComponent[];
}) => (
  <Carousel
    itemList={squareBannerComponent}
    width={SQUARE}
    height={SQUARE}
    id={TestIds.btnFlagshipstoreComponentsFlagshipsquarebannercarouselPressable1}
  />
);

/**
 * The gap and padding of content are part of the scroll arithmetic above. If they differed from
 * GAP, the strip would snap beside the banners and find its end at the wrong offset.
 */
const styles = StyleSheet.create({
  content: { gap: GAP, paddingHorizontal: GAP },
  banner: { overflow: 'hidden', borderRadius: 12, backgroundColor: palette.card },
  count: {
    position: 'absolute',
    bottom: 8,
    flexDirection: 'row',
    alignItems: 'center',
    height: 24,
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: blackAlpha(0.7),
  },
  countText: { ...textStyles.tag, color: palette.onDark },
});
