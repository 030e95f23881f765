import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useRef, type Ref } from 'react';
import { StyleSheet, View, type HostInstance } from 'react-native';
import { defaultSheetProps, useColumnStyle } from '@/components/sheet/AppBottomSheetModal';
import { useFade } from '@/components/sheet/useFade';
import type { Store } from '@/services/delivery/records';
import { StoreDetail } from './StoreDetail';

export type StorePanelHandle = BottomSheet;
interface Props {
  ref?: Ref<BottomSheet>;
  snapPoints: string[];
  store?: Store;
  cameFrom?: string;
  /** Called with whether the panel is open, each time it stops moving. */
  onChange?: (isOpen: boolean) => void;
}

/** A bottom sheet with a store's details, on top of the map. It can be swiped down. */
export function StorePanel({ ref, snapPoints, store, cameFrom, onChange }: Props) {
  const column = useColumnStyle();
  const view = useRef<HostInstance>(null);
  const fade = useFade(view);
  return (
    <View ref={view} pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <BottomSheet
        {...defaultSheetProps}
        {...fade}
        ref={ref}
        snapPoints={snapPoints}
        enableDynamicSizing={false}
        enablePanDownToClose
        onChange={(index) => {
          fade?.onChange(index);
          onChange?.(index >= 0);
        }}
        style={column}
      >
        {store && (
          <BottomSheetScrollView keyboardShouldPersistTaps="handled">
            <StoreDetail storeData={store} cameFrom={cameFrom} />
          </BottomSheetScrollView>
        )}
      </BottomSheet>
    </View>
  );
}
