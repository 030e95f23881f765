import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { Ref } from 'react';
import { defaultSheetProps, useColumnStyle } from '@/components/sheet/AppBottomSheetModal';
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
export const StorePanel = ({ ref, snapPoints, store, cameFrom, onChange }: Props) => (
  <BottomSheet
    {...defaultSheetProps}
    ref={ref}
    snapPoints={snapPoints}
    enableDynamicSizing={false}
    enablePanDownToClose
    onChange={(index) => onChange?.(index >= 0)}
    style={useColumnStyle()}
  >
    {store && (
      <BottomSheetScrollView keyboardShouldPersistTaps="handled">
        <StoreDetail storeData={store} cameFrom={cameFrom} />
      </BottomSheetScrollView>
    )}
  </BottomSheet>
);
