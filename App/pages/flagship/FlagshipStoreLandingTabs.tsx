import { useEffect, useRef, useState, type ComponentProps, type ComponentRef } from 'react';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { lazyComponent } from '@/components/kit/lazyComponent';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import type { GridHandle } from '@/components/listing/grid/GoodsList';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { FLAGSHIP_PLP_TAB_INDEX } from '@/utils/flagship/storeQuery';
import { FlagshipStoreAboutTab } from './FlagshipStoreAboutTab';
import { FlagshipStoreTabBar } from './FlagshipStoreTabBar';
import { FlagshipStoreMainInfo } from './landing/FlagshipStoreMainInfo';
import { StoreSections } from './landing/StoreSections';
import { FlagshipStorePLPTab } from './products/FlagshipStorePLPTab';
import type { StoreContent, StoreId } from './useFlagshipStore';

const FlagshipStoreTncTab = lazyComponent(() => import('./FlagshipStoreTncTab'), {
  name: 'store terms',
  Waiting: () => null,
  Failed: ({ retry }) => <NetErrorButton onPress={retry} />,
});

type ListProps = ComponentProps<typeof FlagshipStorePLPTab>;
interface Props extends Pick<ListProps, 'subcategories' | 'openCategory' | 'onScrolled'> {
  id: StoreId;
  tab: number;
  content: StoreContent;
  /** Whether the page shows only a category. */
  hideTabBar: boolean;
  destination?: string;
  list: Omit<ListProps, 'subcategories' | 'openCategory' | 'onScrolled' | 'onListRef'>;
}

const OVERVIEW_TAB = 0;
const ABOUT_TAB = 2;
const TERMS_TAB = 3;
/** A second tap within this time (ms) scrolls to the top of the page. */
const DOUBLE_TAP = 280;

/** The tabs of a store's page. Only the selected one is rendered. */
export function FlagshipStoreLandingTabs(props: Props) {
  const { id, tab, content, hideTabBar, list, subcategories, openCategory, onScrolled, destination } = props;
  const navigation = useAppNavigation();
  const [{ shown, before }, setShown] = useState({ shown: tab, before: tab });
  if (shown !== tab) setShown({ shown: tab, before: shown });

  const overview = useRef<ComponentRef<typeof ScrollView>>(null);
  const grid = useRef<GridHandle>(null);
  /** The scroll position of the overview, and the one to restore after another tab was selected. */
  const offset = useRef(0);
  const targetOffset = useRef(0);
  const lastTap = useRef({ index: -1, time: 0 });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const clearTarget = () => {
    targetOffset.current = 0;
  };
  const onTabPress = (index: number) => {
    // Shows all products again, whichever category a link has opened.
    if (index === FLAGSHIP_PLP_TAB_INDEX)
      navigation.setParams({ categoryCode: undefined, level: undefined, name: undefined, index: tab });
    const isSecond = lastTap.current.index === index && Date.now() - lastTap.current.time < DOUBLE_TAP;
    lastTap.current = { index, time: Date.now() };
    clearTimeout(timer.current);
    const chooseTab = () => {
      onScrolled(0);
      if (tab === OVERVIEW_TAB) targetOffset.current = offset.current;
      navigation.setParams({ index });
    };
    if (!isSecond) timer.current = setTimeout(chooseTab, DOUBLE_TAP);
    else if (index !== tab) chooseTab();
    else if (tab === OVERVIEW_TAB) overview.current?.scrollTo({ y: 0 });
    else if (tab === FLAGSHIP_PLP_TAB_INDEX) grid.current?.scrollToOffset({ offset: 0, animated: true });
  };
  const bar = !hideTabBar && (
    <FlagshipStoreTabBar
      selectedIndex={tab}
      previSelectIndex={before}
      onTabPress={onTabPress}
      storeMode={id.storeMode}
    />
  );
  const retry = () => {
    content.retry?.();
    if (subcategories.hasFailed) void subcategories.refresh();
  };
  if (tab === OVERVIEW_TAB && content.isLoading)
    return <ProductGridSkeleton paddingTop={10} columnCount={list.numColumns} />;
  if (tab === OVERVIEW_TAB)
    return (
      <ScrollView
        ref={overview}
        stickyHeaderIndices={[1]}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
        }}
        onScrollBeginDrag={clearTarget}
        // Browsers do not report drags.
        {...(Platform.OS === 'web' && {
          onWheel: clearTarget,
          onPointerDown: clearTarget,
          onKeyDownCapture: clearTarget,
        })}
        onContentSizeChange={(_, height) => {
          // The content arrives in parts, so the position is restored again after each.
          if (targetOffset.current && height > targetOffset.current)
            overview.current?.scrollTo({ y: targetOffset.current, animated: false });
        }}
      >
        <View>
          {(content.store || content.main.length > 0) && (
            <FlagshipStoreMainInfo store={content.store} background={content.background} main={content.main} />
          )}
        </View>
        <View>{bar}</View>
        {(content.retry || subcategories.hasFailed) && <NetErrorButton onPress={retry} isBelow style={styles.retry} />}
        <StoreSections
          {...id}
          content={content}
          categories={subcategories.answer?.categories ?? (subcategories.hasFailed ? [] : undefined)}
          openCategory={(category) => openCategory(category, 1)}
          destination={destination}
        />
      </ScrollView>
    );
  return (
    <View style={styles.fill}>
      {bar}
      {tab === FLAGSHIP_PLP_TAB_INDEX && (
        <FlagshipStorePLPTab
          // Another category needs a new list.
          key={list.categoryCode}
          {...list}
          subcategories={subcategories}
          openCategory={openCategory}
          onScrolled={onScrolled}
          onListRef={(handle) => {
            grid.current = handle;
          }}
        />
      )}
      {tab === ABOUT_TAB && <FlagshipStoreAboutTab {...id} />}
      {tab === TERMS_TAB && !!content.store?.tnc && <FlagshipStoreTncTab tnc={content.store.tnc} />}
      {tab === TERMS_TAB && !content.store && content.retry && <NetErrorButton onPress={retry} />}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, retry: { paddingTop: 62 } });
