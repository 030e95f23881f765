import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, Text, View, type NativeScrollEvent } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, blackAlpha, textStyles, whiteAlpha } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import type { CategoryNode } from '@/services/category/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  categories: readonly CategoryNode[];
  categoryPageNumber: number;
  setCategoryPageNumber: (page: number) => void;
}

const isAtEnd = ({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) =>
  contentOffset.x + layoutMeasurement.width >= contentSize.width - 1;

/** Tabs for the shop's departments. */
export function CategoryTabBar({ categories, categoryPageNumber, setCategoryPageNumber }: Props) {
  const isExpress = useIsExpress();
  const [hasMore, setHasMore] = useState(true);
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  const lefts = useRef<number[]>([]);
  useEffect(() => {
    // Keep the previous tab in view.
    row.current?.scrollTo({ x: lefts.current[categoryPageNumber - 1] ?? 0 });
  }, [categoryPageNumber]);
  return (
    <View style={[styles.bar, isExpress && styles.express]}>
      <ScrollView
        ref={row}
        horizontal
        role="tablist"
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setHasMore(!isAtEnd(nativeEvent))}
        contentContainerStyle={styles.tabs}
      >
        {categories.map(({ categoryCode, name }, index) => {
          const isSelected = index === categoryPageNumber;
          return (
            <Touchable
              key={categoryCode ?? index}
              {...testID(TestIds.btnMainCategory)}
              role="tab"
              aria-selected={isSelected}
              visibleSize={HEIGHT}
              onPress={() => setCategoryPageNumber(index)}
              onLayout={({ nativeEvent }) => {
                lefts.current[index] = nativeEvent.layout.x;
              }}
              style={[styles.tab, isSelected && styles.selected]}
            >
              <Text style={[styles.name, isSelected && styles.selectedName]}>{name}</Text>
            </Touchable>
          );
        })}
      </ScrollView>
      <Animated.View style={[fading.end, { opacity: hasMore ? 1 : 0 }]}>
        <GradientBackground colors={[whiteAlpha(0), palette.card]} useAngle angle={90} style={styles.fill} />
      </Animated.View>
    </View>
  );
}

const HEIGHT = 32;

const styles = StyleSheet.create({
  bar: { backgroundColor: palette.card },
  express: { boxShadow: `0 2px 6px ${blackAlpha(0.12)}` },
  tabs: { gap: 4, paddingVertical: 8, paddingHorizontal: 12 },
  tab: { height: HEIGHT, justifyContent: 'center', paddingHorizontal: 14, borderRadius: HEIGHT / 2 },
  selected: { backgroundColor: palette.accentTint },
  name: textStyles.body,
  selectedName: { ...font('Roboto-Medium'), color: palette.text },
  fill: { flex: 1 },
});
const fading = css.create({
  end: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: 40,
    pointerEvents: 'none',
    transitionProperty: 'opacity',
    transitionDuration: 200,
  },
});
