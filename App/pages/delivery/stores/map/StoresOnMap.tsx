import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type HostInstance } from 'react-native';
import { resetScrollOnBlur } from '@/platform/focus';
import type { Store } from '@/services/delivery/records';
import { useStorePanelLayout } from './panel';
import { StoreMap } from './StoreMap';
import { StorePanel, type StorePanelHandle } from './StorePanel';

interface Props {
  stores: readonly Store[];
  chosen?: Store;
  onChoose: (store: Store) => void;
  /** How much of the map the panel covers at first, in percent. */
  percent: number;
  cameFrom?: string;
}

/** Stores on a map, with the details of the selected one in a panel. */
export default function StoresOnMap({ stores, chosen, onChoose, percent, cameFrom }: Props) {
  const view = useRef<HostInstance>(null);
  useEffect(() => {
    if (view.current) resetScrollOnBlur(view.current);
  }, []);
  const panel = useRef<StorePanelHandle>(null);
  const { snapPoints, panelHeight, onContainerLayout } = useStorePanelLayout(percent);
  const [isOpen, setOpen] = useState(Boolean(chosen));
  const choose = useCallback(
    (store: Store) => {
      onChoose(store);
      panel.current?.snapToIndex(0);
    },
    [onChoose],
  );
  return (
    <View ref={view} onLayout={onContainerLayout} style={styles.all}>
      <StoreMap
        storeList={stores}
        location={chosen}
        onClickMark={choose}
        panelActive={isOpen}
        panelHeight={panelHeight}
      />
      {chosen && (
        <StorePanel ref={panel} snapPoints={snapPoints} store={chosen} cameFrom={cameFrom} onChange={setOpen} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ all: { flex: 1, overflow: 'hidden' } });
