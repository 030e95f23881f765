/*
 * Draws a row of tab labels and, below it, the page of the selected tab. The parent owns the
 * selection: a press only reports the change through onTabChange, and the header and page move
 * once a new selectIndex comes in. The measured width of the outer View sets the tab width, which
 * in turn sets the scroll position of a centred header.
 */
import { Fragment, useEffect, useRef, useState, type ComponentRef, type ReactNode } from 'react';
import { ScrollView, Text, useWindowDimensions, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import { useTestIds, type TestIdParts } from './useTestIds';

interface Props {
  tabLabels: readonly string[];
  /** The selection is held by the parent. */
  selectIndex?: number;
  /**
   * Gets the current selectIndex and the pressed one; pressing the selected tab does not call it.
   */
  onTabChange?: (from: number, to: number) => void;
  /** A page for each tab; a tab may have none. */
  children?: ReactNode;
  fixHeight?: number;
  scrollable?: boolean;
  centerCurrentTab?: boolean;
  tabLabelsBgColor?: string;
  tabLabelBorderWidth?: number;
  tabLabelBorderRadius?: boolean;
  testId?: TestIdParts;
}

const styles = ComponentLibraryStyles.Tab;
/** How many tabs of a scrolling header are visible. */
const VISIBLE_TABS = 3;

export function Tab({
  tabLabels,
  selectIndex = 0,
  onTabChange,
  children,
  fixHeight,
  scrollable = false,
  centerCurrentTab = false,
  tabLabelsBgColor,
  tabLabelBorderWidth,
  tabLabelBorderRadius = false,
  testId,
}: Props) {
  const identifier = useTestIds(testId);
  const window = useWindowDimensions();
  // The window's width serves until onLayout reports the real one, which may be smaller if the
  // parent has padding.
  const [availableWidth, setAvailableWidth] = useState(window.width);
  const header = useRef<ComponentRef<typeof ScrollView>>(null);
  const count = tabLabels.length;
  const tabWidth = availableWidth / VISIBLE_TABS;

  // With up to VISIBLE_TABS tabs the whole header fits, so there is nothing to scroll.
  const isCentred = centerCurrentTab && scrollable && count > VISIBLE_TABS;
  useEffect(() => {
    if (!isCentred) return;
    // Scrolling to the tab before the selected one puts the selection in the middle. The limits
    // keep the header within its ends: with 6 tabs of 100, index 0 gives 0, index 2 gives 100 and
    // index 4 gives 300, the furthest start that still fills the header.
    if (selectIndex === count - 1) header.current?.scrollToEnd();
    else header.current?.scrollTo({ x: Math.min(Math.max(0, selectIndex - 1), count - VISIBLE_TABS) * tabWidth });
  }, [isCentred, selectIndex, count, tabWidth, tabLabels]);

  // Fixed tabs share the width as percentages, such as 25% each for 4 labels, while scrolling tabs
  // need a width in points.
  const tabs = tabLabels.map((label, index) => {
    const isSelected = index === selectIndex;
    return (
      <Touchable
        key={index}
        testID={identifier('button-')}
        role="tab"
        aria-selected={isSelected}
        onPress={() => !isSelected && onTabChange?.(selectIndex, index)}
        style={[styles.tab, { width: scrollable ? tabWidth : `${100 / count}%` }]}
      >
        <Text
          testID={identifier('text-', '-buttonText')}
          numberOfLines={2}
          style={[styles.label, isSelected && styles.selectedLabel]}
        >
          {label}
        </Text>
        {isSelected && <View style={styles.underline} />}
      </Touchable>
    );
  });
  const tabStyle = [
    styles.header,
    tabLabelBorderRadius && styles.round,
    tabLabelsBgColor !== undefined && { backgroundColor: tabLabelsBgColor },
    tabLabelBorderWidth !== undefined && {
      borderTopWidth: tabLabelBorderWidth,
      borderBottomWidth: tabLabelBorderWidth,
    },
  ];
  // flat() keeps false and null in their slots, so pages stay aligned with their labels. The key
  // remounts the page when the selection changes, which discards the state of the page left
  // behind.
  return (
    <View style={{ height: fixHeight }} onLayout={({ nativeEvent }) => setAvailableWidth(nativeEvent.layout.width)}>
      {scrollable ? (
        <ScrollView ref={header} role="tablist" horizontal showsHorizontalScrollIndicator={false} style={tabStyle}>
          {tabs}
        </ScrollView>
      ) : (
        <View role="tablist" style={[tabStyle, styles.fixed]}>
          {tabs}
        </View>
      )}
      <Fragment key={selectIndex}>{[children].flat()[selectIndex]}</Fragment>
    </View>
  );
}
