import type { BottomTabNavigationProp } from '@react-navigation/bottom-tabs';
import { useNavigation, type ParamListBase } from '@react-navigation/native';
import { memo, useCallback, useDeferredValue, useEffect, useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { NavigationService } from '@/navigation/NavigationService';
import type { CategoryNode } from '@/services/category/records';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { Detail } from './Detail';
import { SubCategoryTabBar } from './SubCategoryTabBar';

/** Number of groups in the first render. They fill a phone's screen, and the rest follows. */
const INITIAL_GROUPS = 3;
/** Scroll events within this time (ms) after a jump are caused by the jump, not by the shopper. */
const SETTLING = 300;

/** The index of the group whose product list is open, for a menu that is mounted again below that list. */
function openGroup(groups: readonly CategoryNode[]) {
  const { navigationRef } = NavigationService;
  const top = navigationRef.isReady() ? navigationRef.getRootState()?.routes.at(-1)?.name : undefined;
  const { currentViewedCategory } = AppStore.getState().category;
  return top === 'ProductListing'
    ? Math.max(
        0,
        groups.findIndex(({ categoryCode }) => categoryCode === currentViewedCategory),
      )
    : 0;
}

interface Props {
  subCategoryList: readonly CategoryNode[];
}

/** A department: a rail with its groups, and the content of the groups beside it. Each follows the other. */
export const SubCategory = memo(({ subCategoryList }: Props) => {
  const [activeIndex, setActiveIndex] = useState(() => openGroup(subCategoryList));
  const isExpress = useIsExpress();
  const barHeight = useSelector(({ base }: RootState) => base.tabBarLayout?.height ?? 0);
  const renderedCategories = useDeferredValue(subCategoryList, subCategoryList.slice(0, INITIAL_GROUPS));
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const tops = useRef<number[]>([]);
  /** The group to scroll to as soon as its position is known. */
  const wantedIndex = useRef<number | undefined>(activeIndex || undefined);
  const settledAt = useRef(0);
  const navigation = useNavigation<BottomTabNavigationProp<ParamListBase>>();

  const scrollTo = useCallback((index: number, animated: boolean) => {
    const y = tops.current[index];
    wantedIndex.current = y === undefined ? index : undefined;
    settledAt.current = Date.now() + SETTLING;
    if (y !== undefined) list.current?.scrollTo({ y, animated });
  }, []);
  const choose = useCallback(
    (index: number, animated = false) => {
      setActiveIndex(index);
      scrollTo(index, animated);
    },
    [scrollTo],
  );

  useEffect(() => {
    if (!isExpress) return undefined;
    return navigation.addListener('tabPress', () => {
      if (navigation.isFocused()) choose(0, true);
    });
  }, [isExpress, navigation, choose]);

  /** The visible part of the list. */
  const viewport = useRef({ top: 0, height: Infinity });
  const isInView = useCallback((index: number) => {
    const { top, height } = viewport.current;
    return (tops.current[index] ?? 0) < top + height;
  }, []);

  const handleScroll = (offset: number) => {
    // Firefox also reports a scroll when a list becomes visible again at its old position.
    if (offset === viewport.current.top) return;
    viewport.current.top = offset;
    if (Date.now() < settledAt.current) return;
    setActiveIndex(
      Math.max(
        0,
        tops.current.findLastIndex((top) => top <= offset + 1),
      ),
    );
  };

  return (
    <View {...testID(TestIds.viewSubCategory)} style={styles.page}>
      <SubCategoryTabBar
        subCategoryList={subCategoryList}
        activeIndex={activeIndex}
        setActive={choose}
        contentStyle={{ paddingTop: 8, paddingBottom: barHeight + 8 }}
      />
      <ScrollView
        ref={list}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => handleScroll(nativeEvent.contentOffset.y)}
        onLayout={({ nativeEvent }) => {
          viewport.current.height = nativeEvent.layout.height;
        }}
        contentContainerStyle={styles.sections}
        style={styles.list}
      >
        {renderedCategories.map((group, index) => (
          <View
            key={group.categoryCode ?? index}
            onLayout={({ nativeEvent }) => {
              tops.current[index] = nativeEvent.layout.y;
              if (wantedIndex.current === index) scrollTo(index, false);
            }}
            style={index > 0 && styles.separated}
          >
            <Detail data={group} index={index} isInView={isInView} />
          </View>
        ))}
      </ScrollView>
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, flexDirection: 'row' },
  list: { flex: 1 },
  sections: { paddingBottom: 100 },
  separated: { borderTopWidth: 4, borderColor: palette.page },
});
