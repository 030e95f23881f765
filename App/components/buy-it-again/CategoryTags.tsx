import { useRef, useState, type ComponentRef } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { useCloseOnBack } from '@/components/kit/useCloseOnBack';
import { font, palette, blackAlpha, textStyles } from '@/components/theme';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { createAnimatedStyles, AnimatedView, useReducedMotion } from '@/platform/motion';
import type { getBuyItAgainCategoryBar } from '@/utils/listing/categoryFacet';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  items: readonly Category[];
  itemOnPress: (code: string) => void;
  /** Test IDs, for lists that have their own. */
  tagID?: (code: Category['code']) => string;
  rowID?: (code: Category['code']) => string;
  /** In the panel, also shows the number of products for the category "all". */
  countsAll?: boolean;
}
type Category = NonNullable<ReturnType<typeof getBuyItAgainCategoryBar>>[number];

const nameOf = ({ code, name = '', count = 0 }: Category, countsAll = false) =>
  code === 'all' && !countsAll ? name : `${name} (${count})`;

/** A panel over the list, with all categories below each other. */
function Panel({ items, itemOnPress, rowID, countsAll, close }: Props & { close: () => void }) {
  const isCalm = useReducedMotion();
  useCloseOnBack(close);
  return (
    <View style={styles.cover}>
      <Pressable
        {...testID(TestIds.butItAgainButtonCategoryDetailClose)}
        aria-hidden
        tabIndex={-1}
        onPress={close}
        style={[StyleSheet.absoluteFill, styles.dim]}
      />
      <AnimatedView style={[styles.panel, !isCalm && animatedStyles.panel]}>
        <View {...testID(TestIds.butItAgainButtonCategoryDetailBar)} style={styles.head}>
          <Text {...testID(TestIds.butItAgainTextCategoryDetailBar)} role="heading" style={styles.title}>
            {I18n.t('buyItAgainCategoryBar.top')}
          </Text>
          <Touchable
            {...testID(TestIds.butItAgainButtonCategoryCloseDetailBar)}
            accessibilityLabel={I18n.t('close')}
            onPress={close}
            style={styles.toggle}
          >
            <ArrowUp type="mid" color={palette.text} />
          </Touchable>
        </View>
        <ScrollView role="radiogroup" accessibilityLabel={I18n.t('buyItAgainCategoryBar.top')} style={styles.rows}>
          {items.map((item) => (
            <Touchable
              key={item.code}
              {...testID(rowID?.(item.code) ?? TestIds.butItAgainButtonCategoryListDetailName)}
              role="radio"
              aria-checked={item.selected}
              disabled={item.selected}
              onPress={() => {
                close();
                itemOnPress(String(item.code));
              }}
              style={[styles.row, item.selected && styles.chosenRow]}
            >
              <Text
                {...testID(TestIds.butItAgainViewCategoryListDetailName)}
                style={[styles.name, item.selected && styles.chosenName]}
              >
                {nameOf(item, countsAll)}
              </Text>
            </Touchable>
          ))}
        </ScrollView>
      </AnimatedView>
    </View>
  );
}

/** A bar with the categories of the bought products. */
export function BuyItAgainCategoryTagBar(props: Props) {
  const { items, itemOnPress, tagID } = props;
  const [isOpen, setIsOpen] = useState(false);
  const columnMargin = useColumnMargin();
  const line = useRef<ComponentRef<typeof ScrollView>>(null);
  const tagOffsets = useRef<Record<string, number>>({});
  const chooseCategory = (code: string) => {
    // The selected category may be outside the visible part of the bar.
    line.current?.scrollTo({ x: (tagOffsets.current[code] ?? 0) - EDGE });
    itemOnPress(code);
  };
  return (
    <>
      <View style={[styles.bar, { paddingHorizontal: columnMargin }]}>
        <ScrollView
          ref={line}
          horizontal
          showsHorizontalScrollIndicator={false}
          role="radiogroup"
          accessibilityLabel={I18n.t('buyItAgainCategoryBar.top')}
          contentContainerStyle={styles.line}
        >
          {items.map((item) => (
            <Touchable
              key={item.code}
              {...testID(tagID?.(item.code) ?? TestIds.butItAgainButtonCategoryListItemTag)}
              role="radio"
              aria-checked={item.selected}
              disabled={item.selected}
              visibleSize={30}
              onLayout={({ nativeEvent }) => {
                tagOffsets.current[String(item.code)] = nativeEvent.layout.x;
              }}
              onPress={() => itemOnPress(String(item.code))}
              style={[styles.tag, item.selected && styles.chosen]}
            >
              <Text {...testID(TestIds.butItAgainViewCategoryListItemTag)} style={styles.name}>
                {nameOf(item)}
              </Text>
            </Touchable>
          ))}
        </ScrollView>
        <Touchable
          {...testID(TestIds.butItAgainButtonCategoryDetailOpen)}
          accessibilityLabel={I18n.t('buyItAgainCategoryBar.top')}
          aria-expanded={isOpen}
          onPress={() => setIsOpen(true)}
          style={styles.toggle}
        >
          <ArrowDown type="mid" color={palette.text} />
        </Touchable>
      </View>
      {isOpen && <Panel {...props} itemOnPress={chooseCategory} close={() => setIsOpen(false)} />}
    </>
  );
}

const EDGE = 16;
const animatedStyles = createAnimatedStyles({
  panel: {
    animationName: { from: { opacity: 0, transform: [{ translateY: -24 }] } },
    animationDuration: 200,
    animationTimingFunction: 'ease-out',
  },
});
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'flex-start', backgroundColor: palette.card },
  line: { alignItems: 'center', gap: 8, height: 48, paddingLeft: EDGE, paddingRight: 8 },
  tag: { height: 30, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 15, backgroundColor: palette.fill },
  chosen: { backgroundColor: palette.accent },
  name: textStyles.tab,
  toggle: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  cover: { ...StyleSheet.absoluteFill, zIndex: 1 },
  dim: { backgroundColor: blackAlpha(0.3) },
  panel: { flexShrink: 1, backgroundColor: palette.card },
  head: { flexDirection: 'row', alignItems: 'center', paddingLeft: 16 },
  title: { ...textStyles.caption, flex: 1 },
  rows: { flexGrow: 0, maxHeight: 434 },
  row: { height: 48, justifyContent: 'center', paddingHorizontal: 16, borderLeftWidth: 4, borderColor: 'transparent' },
  chosenRow: { borderColor: palette.brand },
  chosenName: { ...font('Roboto-Medium'), color: palette.brand },
});
