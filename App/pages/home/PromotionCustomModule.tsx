/*
 * Renders a list of configured modules that can be pulled down to refresh. The parent owns the
 * modules and the loading state, and this component adds the focus, stable keys and the scroll to
 * the top after a reload.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef, type Ref } from 'react';
import { FlatList, type FlatListProps } from 'react-native';
import { PullToRefresh } from '@/components/kit/PullToRefresh';
import { iPhoneXPaddingBottom } from '@/components/theme/SafeAreaPaddings';
import { Module } from '@/custom-module/Module';
import type { CustomModuleConfig } from '@/services/home/records';
import AppStore from '@/store/AppStore';
import { moduleKeyOf } from '@/utils/home/moduleConfig';

type ListProps = FlatListProps<CustomModuleConfig> & { ref?: Ref<FlatList<CustomModuleConfig>> };
/**
 * Created once, outside the component, because a new component type at each render would remount
 * the whole list.
 */
const List = PullToRefresh<ListProps>(FlatList);

interface Props {
  config: readonly CustomModuleConfig[];
  listLoading?: boolean;
  onRefresh: () => void;
  configKey: string;
}

/**
 * Read directly from the store, so a change of this key alone does not re-render the page.
 */
const productsKey = () => AppStore.getState().base.goodsNeedUpdateKey;

/** A page of modules that the shop's staff have put together. */
export function PromotionCustomModule({ config, listLoading = false, onRefresh, configKey }: Props) {
  const list = useRef<FlatList<CustomModuleConfig>>(null);
  const isFocus = useIsFocused();
  const module = useCallback(
    ({ item }: { item: CustomModuleConfig }) => <Module item={item} isFocus={isFocus} />,
    [isFocus],
  );
  // The list asks for its keys at each scroll event, so they are created only once.
  const keys = useMemo(() => config.map(moduleKeyOf), [config]);

  // A page that reloads with other products scrolls to its top.
  const shownKey = useRef(productsKey());
  // Runs when loading starts or ends, or when the modules change, and compares the key with that
  // of its previous run. If the key changes during a load, the run at its end scrolls up. The
  // first run finds no difference.
  useEffect(() => {
    const key = productsKey();
    if (!listLoading && shownKey.current !== key) list.current?.scrollToOffset({ offset: 0, animated: true });
    shownKey.current = key;
  }, [listLoading, config]);

  return (
    <List
      ref={list}
      data={config}
      renderItem={module}
      keyExtractor={(_, index) => keys[index] ?? ''}
      windowSize={16}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingTop: 8, paddingBottom: 10 + iPhoneXPaddingBottom }}
      listLoading={listLoading}
      onRefresh={onRefresh}
      configKey={configKey}
    />
  );
}
