/*
 * Draws the scrollable row of image tabs, with the quick links after them, and a panel that slides
 * behind the selected tab. Each tab reports its measured layout, from which the panel takes its
 * position and width. `useHint` owns the ref of the list and runs a timed demonstration on it,
 * while `TallTabs` passes touches back so that the hint can end early. Presses go to the parent,
 * which decides on the new index.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { Platform, ScrollView, StyleSheet, Text, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { ModuleLanguage } from '@/services/home/records';
import { readLocalized, type HomeTabRoute } from '@/utils/home/tabs';
import { TestIds, testID } from '@/utils/testIds';
import { TALL_HEADER_HEIGHT } from '../headerHeights';

/**
 * Used where a route brings no `selectedColor` of its own. An empty string counts as none.
 */
export const SELECTED_TAB_COLOR = featureColors.home.selectedTab;
/**
 * The least width of a tab, and the estimate for one that has not been measured. A tab can grow to
 * twice this, 136, before its title has to wrap or is cut.
 */
const WIDTH = 68;
/**
 * The height of the whole bar, which also sets its top edge: the bar starts this far above the
 * lower end of the tall header. The tabs are 96 high and aligned to the bottom, which leaves 8
 * free above them.
 */
const HEIGHT = 104;
const GAP = 8;

export interface TabsProps {
  routes: readonly HomeTabRoute[];
  currentIndex: number;
  lang: ModuleLanguage;
  /**
   * The route is undefined, and the index -1, where a link names a tab that does not exist.
   */
  itemOnPress: (route: HomeTabRoute | undefined, index: number) => void;
}

const NewLabel = () => (
  <View {...testID(TestIds.homeViewNewCategoryLabelContainer)} style={styles.news}>
    <View style={styles.tail} />
    <Text {...testID(TestIds.homeTextNewCategoryLabel)} numberOfLines={1} allowFontScaling={false} style={styles.new}>
      {I18n.t('home.newHomePageLabel')}
    </Text>
  </View>
);

/** Shows once that there are quick links after the tabs: scrolls to them, lets their dots pulse, and scrolls back. */
function useHint(isWanted: boolean) {
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // Takes the value at mounting. Once the hint is off, nothing here turns it on again.
  const [isOn, setOn] = useState(isWanted);
  const [isPulsing, setIsPulsing] = useState(false);
  // Tells a return to the page from the first visit. If the shopper leaves within the first 200
  // ms, nothing has moved yet, and the whole hint starts over when they come back. A ref keeps
  // this across runs of the effect without causing a render.
  const hasStarted = useRef(false);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isOn || !isFocused) return undefined;
    if (hasStarted.current) {
      // The shopper has left the page during the hint, and expects to find the tabs where they were.
      list.current?.scrollTo({ x: 0, animated: false });
      setOn(false);
      return undefined;
    }
    const scrollToEnd = () => {
      hasStarted.current = true;
      list.current?.scrollToEnd();
    };
    // Times count from the start of the effect, not from the previous step. With a `PULSE` of 600,
    // the dots grow at 2000 ms and shrink from 2600, the list returns at 3200, and the hint ends
    // at 3800. The last 600 ms leave time for the scroll back, during which a touch can still stop
    // it.
    const steps: [time: number, step: () => void][] = [
      [200, scrollToEnd],
      [2000, () => setIsPulsing(true)],
      [2000 + PULSE, () => setIsPulsing(false)],
      [2000 + 2 * PULSE, () => list.current?.scrollTo({ x: 0 })],
      [2000 + 3 * PULSE, () => setOn(false)],
    ];
    // The cleanup also runs when `stop` turns the hint off or the page loses focus, so no later
    // step can move the list.
    const timers = steps.map(([time, step]) => setTimeout(step, time));
    return () => timers.forEach(clearTimeout);
  }, [isOn, isFocused]);
  /** Ends the hint on a touch. Otherwise, another tab would move under the finger, and open. */
  const stop = () => {
    // Ordinary touches after the hint must not interfere with the shopper's own scrolling.
    if (!isOn) return;
    setOn(false);
    // iPhones stop at a touch by themselves, and scrolling here would cancel the tap.
    if (Platform.OS === 'ios') return;
    // Read before the next frame, so that the list is held where it was when the finger came down.
    const x = list.current?.scrollLeft;
    // After an immediate jump, browsers would still scroll for a frame. Android stops an animation only for another one.
    requestAnimationFrame(() => list.current?.scrollTo({ x, animated: Platform.OS === 'android' }));
  };
  // A touch between 2000 and 2600 ms cancels the timer that would reset `isPulsing`, so it stays
  // true. Combining it with `isOn` lets the dots shrink all the same.
  return { list, isPulsing: isOn && isPulsing, stop };
}
/**
 * Sets both the spacing of the hint's later steps and the duration of the dot's transition, so a
 * dot has just reached its full size when it is told to shrink.
 */
const PULSE = 600;

/** The tabs with images. */
export function TallTabs({ routes, currentIndex, lang, itemOnPress, hasHint }: TabsProps & { hasHint: boolean }) {
  const { list, isPulsing, stop } = useHint(hasHint);
  const { top } = useSafeAreaInsets();
  // Large font sizes make a tab wider.
  const [tabLayouts, setTabLayouts] = useState<Readonly<Record<string, { x: number; width: number }>>>({});
  // Until the tab is measured, its place is estimated from the least width: index 3 gives an `x`
  // of 204 and a width of 68.
  const { x, width } = tabLayouts[routes[currentIndex]?.key ?? ''] ?? { x: currentIndex * WIDTH, width: WIDTH };
  // Empty when the label is switched off. Routes without a category also have an empty code, so
  // the label needs the extra check below, or it would appear on all of them.
  const newCategory = FeatureFlags.enableHomeLabelDisplay() ? FeatureFlags.homeNewCategoryCode() : '';
  const renderTab = (route: HomeTabRoute) => {
    // Compares the route's own index, because the tabs and the quick links are rendered from two
    // filtered lists whose positions differ from it.
    const isSelected = route.index === currentIndex;
    return (
      <Touchable
        {...testID(TestIds.btnTabWithImage)}
        key={route.key}
        role={route.isQuickLink ? 'link' : 'tab'}
        aria-selected={route.isQuickLink ? undefined : isSelected}
        onPress={() => itemOnPress(route, route.index)}
        onLayout={({ nativeEvent: { layout } }) =>
          layout.width && setTabLayouts((previous) => ({ ...previous, [route.key]: layout }))
        }
        style={styles.item}
      >
        <View style={styles.disc}>
          <Image source={{ uri: readLocalized(route.tabIcon)?.[lang] }} style={styles.picture} />
        </View>
        {route.isQuickLink && <Animated.View style={[animatedStyles.dot, isPulsing && styles.pulsing]} />}
        {newCategory !== '' && route.categoryCode === newCategory && <NewLabel />}
        <Text
          numberOfLines={2}
          style={[styles.title, isSelected && [styles.selected, { color: route.selectedColor || SELECTED_TAB_COLOR }]]}
        >
          {route.title}
        </Text>
      </Touchable>
    );
  };
  return (
    <ScrollView
      {...testID(TestIds.viewTabBarWithImage)}
      ref={list}
      onTouchStart={stop}
      // Phones do not report it, and browsers report a mouse only here.
      onPointerDown={stop}
      horizontal
      showsHorizontalScrollIndicator={false}
      // Not at the bottom of the header: while that grows, the tabs would cover the search button.
      style={[styles.bar, { top: top + TALL_HEADER_HEIGHT - HEIGHT }]}
      contentContainerStyle={styles.content}
    >
      <View role="tablist" style={styles.tabs}>
        <Animated.View style={[animatedStyles.panel, { width, transform: [{ translateX: x }] }]}>
          <Image source={Images.tab_bar_with_img_left} style={[styles.corner, styles.left]} />
          <Image source={Images.tab_bar_with_img_right} style={[styles.corner, styles.right]} />
        </Animated.View>
        {routes.filter(({ isQuickLink }) => !isQuickLink).map(renderTab)}
      </View>
      {routes.filter(({ isQuickLink }) => isQuickLink).map(renderTab)}
    </ScrollView>
  );
}

const CORNER_RADIUS = 12;
const styles = StyleSheet.create({
  bar: { position: 'absolute', left: 0, right: 0, height: HEIGHT },
  content: { paddingHorizontal: GAP, alignItems: 'flex-end' },
  tabs: { flexDirection: 'row', alignItems: 'flex-end' },
  // Overlaps the selected tab by a point, as in `CompactTabs`.
  corner: { position: 'absolute', bottom: 0, width: CORNER_RADIUS + 1, height: CORNER_RADIUS },
  left: { left: -CORNER_RADIUS },
  right: { right: -CORNER_RADIUS },
  item: { minWidth: WIDTH, maxWidth: 2 * WIDTH, height: 96, paddingHorizontal: 2, alignItems: 'center', paddingTop: 8 },
  disc: { width: 42, height: 42, borderRadius: 21, overflow: 'hidden', backgroundColor: palette.card },
  picture: { width: 42, height: 42 },
  pulsing: { transform: [{ scale: 1.3 }] },
  news: {
    position: 'absolute',
    top: 42,
    alignItems: 'center',
    paddingHorizontal: 5,
    borderRadius: 7,
    backgroundColor: palette.sale,
  },
  tail: {
    position: 'absolute',
    top: -2,
    width: 6,
    height: 6,
    backgroundColor: palette.sale,
    transform: [{ rotate: '45deg' }],
  },
  new: { ...textStyles.finePrint, ...font('Roboto-Medium'), color: palette.onDark },
  title: {
    ...textStyles.caption,
    marginTop: 6,
    lineHeight: 15,
    textAlign: 'center',
    color: palette.onDark,
  },
  selected: font('Roboto-Bold'),
});
/**
 * The dot sits at the upper right of the disc. It starts 11 to the right of the tab's centre and
 * is 10 wide, so it ends at 21, which is half the disc's width of 42.
 */
const animatedStyles = css.create({
  panel: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    height: 96,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: palette.page,
    transitionProperty: ['transform', 'width'],
    transitionDuration: 200,
  },
  dot: {
    position: 'absolute',
    top: 8,
    left: '50%',
    marginLeft: 11,
    width: 10,
    height: 10,
    borderWidth: 1.5,
    borderColor: palette.card,
    borderRadius: 5,
    backgroundColor: palette.alert,
    transitionProperty: 'transform',
    transitionDuration: PULSE,
  },
});
