import { memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { View, type LayoutChangeEvent } from 'react-native';
import { InViewContext } from '@/components/home/InViewContext';
import { PageScrollContext, type VisibleRange } from '@/components/home/PageScrollContext';
import { Module } from '@/custom-module/Module';
import type { CustomModuleProps } from '@/custom-module/props';
import type { CustomModuleConfig } from '@/services/home/records';

/** The props that all modules of a page share. */
export type SharedModuleProps = Omit<
  CustomModuleProps,
  'config' | 'lang' | 'id' | 'isViewable' | 'activeIndex' | 'onTabPress'
>;

interface Props extends Pick<CustomModuleProps, 'isViewable' | 'activeIndex' | 'onTabPress'> {
  item: CustomModuleConfig;
  index: number;
  page: SharedModuleProps;
  isOnScreen: boolean;
  isNear: boolean;
  onItemLayout: (index: number, event: LayoutChangeEvent) => void;
  /** Subscribes the module to changes of its visible part. */
  subscribeToScroll: (index: number, onScroll: (stretch: VisibleRange) => void) => () => void;
}

/**
 * The page's props for its module. They do not change while the module is far out of view, so that it neither loads nor
 * renders. When it is near again, it first gets `isFocus: false`, because it may have missed that the shopper left.
 */
function useNews(page: SharedModuleProps, isNear: boolean) {
  const [deferredPage, setDeferredPage] = useState(page);
  const wasNear = useRef(true);
  useEffect(() => {
    const isBack = !wasNear.current;
    wasNear.current = isNear;
    if (isNear && deferredPage !== page)
      setDeferredPage(isBack && deferredPage.isFocus ? { ...page, isFocus: false } : page);
  }, [page, isNear, deferredPage]);
  return deferredPage;
}

/** One module of the page. Scrolling only re-renders modules that track whether they are in view. */
export const HomeRow = memo(({ item, index, isOnScreen, isNear, onItemLayout, subscribeToScroll, ...own }: Props) => {
  const page = useNews(own.page, isNear);
  const { isViewable, activeIndex, onTabPress } = own;
  const module = useMemo(
    () => (
      <Module
        {...page}
        {...(activeIndex !== undefined && { activeIndex })}
        {...(onTabPress && { onTabPress })}
        item={item}
        id={item.id}
        isViewable={isViewable}
      />
    ),
    [item, page, isViewable, activeIndex, onTabPress],
  );
  const listenHere = useCallback(
    (onScroll: (stretch: VisibleRange) => void) => subscribeToScroll(index, onScroll),
    [subscribeToScroll, index],
  );
  return (
    <View onLayout={(event) => onItemLayout(index, event)}>
      <PageScrollContext value={listenHere}>
        <InViewContext value={isOnScreen}>{module}</InViewContext>
      </PageScrollContext>
    </View>
  );
});
