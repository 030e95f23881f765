import { useEffect, useRef, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import type { CategoryNode } from '@/services/category/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  subCategoryList: readonly CategoryNode[];
  activeIndex: number;
  setActive: (index: number) => void;
  contentStyle?: StyleProp<ViewStyle>;
}

export const RAIL_WIDTH = 119;

/** A long name breaks after its commas. */
export const splitAfterCommas = (name = '') => name.split(/(.*?(?:、|, ))/).filter(Boolean);

/** The rail with a department's groups. */
export function SubCategoryTabBar({ subCategoryList, activeIndex, setActive, contentStyle }: Props) {
  const rail = useRef<ComponentRef<typeof ScrollView>>(null);
  const tops = useRef<number[]>([]);
  useEffect(() => {
    // A menu that has just been mounted is at its top, and its tabs have not been measured.
    const y = tops.current[activeIndex];
    if (y !== undefined) rail.current?.scrollTo({ y });
  }, [activeIndex]);

  const lastIndex = subCategoryList.length - 1;
  return (
    <ScrollView
      ref={rail}
      role="tablist"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={contentStyle}
      style={styles.rail}
    >
      {subCategoryList.map(({ categoryCode, name }, index) => {
        const isActive = index === activeIndex;
        return (
          <Touchable
            key={categoryCode ?? index}
            {...testID(TestIds.btnTabSubCategory)}
            role="tab"
            aria-selected={isActive}
            accessibilityLabel={name}
            onPress={() => setActive(index)}
            onLayout={({ nativeEvent }) => {
              tops.current[index] = nativeEvent.layout.y;
            }}
            style={[
              styles.item,
              !isActive && styles.resting,
              !isActive && (index === 0 || index === activeIndex + 1) && styles.roundTop,
              !isActive && (index === lastIndex || index === activeIndex - 1) && styles.roundBottom,
            ]}
          >
            <View style={styles.pieces}>
              {splitAfterCommas(name).map((piece) => (
                <Text key={piece} maxFontSizeMultiplier={1.4} style={[styles.name, isActive && styles.activeName]}>
                  {piece}
                </Text>
              ))}
            </View>
            {isActive && <View style={styles.mark} />}
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const CORNER_RADIUS = 12;

const styles = StyleSheet.create({
  rail: { flexGrow: 0, width: RAIL_WIDTH },
  item: { minHeight: 56, justifyContent: 'center', paddingVertical: 10, paddingLeft: 12, paddingRight: 8 },
  resting: { backgroundColor: palette.page },
  roundTop: { borderTopRightRadius: CORNER_RADIUS },
  roundBottom: { borderBottomRightRadius: CORNER_RADIUS },
  pieces: { flexDirection: 'row', flexWrap: 'wrap' },
  name: { ...textStyles.tab, ...font('Roboto-Regular'), fontWeight: 'normal' },
  activeName: { ...font('Roboto-Bold'), color: palette.brand },
  mark: { position: 'absolute', right: 0, width: 4, height: 24, borderRadius: 2, backgroundColor: palette.brand },
});
