import { memo, useMemo } from 'react';
import { View, type LayoutChangeEvent } from 'react-native';
import { OnScreen } from '@/components/home/OnScreen';
import { Module } from '@/custom-module/Module';
import type { CustomModuleProps } from '@/custom-module/props';
import type { CustomModuleConfig } from '@/services/home/records';

/** What all modules of a page are told. */
export type PageProps = Omit<CustomModuleProps, 'config' | 'lang' | 'id' | 'isViewable' | 'activeIndex' | 'onTabPress'>;

interface Props extends Pick<CustomModuleProps, 'isViewable' | 'activeIndex' | 'onTabPress'> {
  item: CustomModuleConfig;
  index: number;
  page: PageProps;
  isOnScreen: boolean;
  onItemLayout: (index: number, event: LayoutChangeEvent) => void;
}

/** One module of the page. Scrolling past it draws it anew only where it wants to know. */
export const HomeRow = memo(({ item, index, page, isOnScreen, onItemLayout, ...own }: Props) => {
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
  return (
    <View onLayout={(event) => onItemLayout(index, event)}>
      <OnScreen value={isOnScreen}>{module}</OnScreen>
    </View>
  );
});
