import { createContext, useContext, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { palette } from '@/components/theme';
import { createObservable, type ObservableValue } from '@/utils/createObservable';
import { isSelectedItem } from '@/utils/listing/cells';

/** What `PlpPdpSplitView` provides to its list. */
export interface PlpPdpSplitPaneValue {
  listWidth?: number;
  numColumns?: number;
  /** The position of both panes in the window, while a product is shown. */
  overlayFrame?: { x: number; width: number };
  setOverlayOpen?: (isOpen: boolean) => void;
  /** Registers a function that closes an overlay of the list. Returns a function to unregister it. */
  registerOverlayDismisser?: (dismiss: () => void) => () => void;
}

const Pane = createContext<PlpPdpSplitPaneValue>({});
export const PlpPdpSplitPaneProvider = Pane;
export const usePlpPdpSplitPane = () => useContext(Pane);

const Embedded = createContext(false);
/** Wraps a product page that is shown beside a list. */
export const EmbeddedPdpProvider = Embedded;
export const useIsEmbeddedPdp = () => useContext(Embedded);

/** Keeps the selection outside React, so that a change re-renders two cards and not the list. */
export const createSelectedItemStore = <Selected = string,>(initial?: Selected) =>
  createObservable<Selected | undefined>(initial);
export type SelectedItemStore = ObservableValue<string | undefined>;

const nothingSelected: SelectedItemStore = createSelectedItemStore();
const Selection = createContext(nothingSelected);
export const PlpPaneSelectionProvider = Selection;

export function usePlpPaneSelectionStore() {
  const store = useContext(Selection);
  return store === nothingSelected ? null : store;
}

export function useIsPlpPaneItemSelected(itemCode?: string) {
  const store = useContext(Selection);
  const isSelected = () => isSelectedItem(itemCode, store.get());
  return useSyncExternalStore(store.subscribe, isSelected, isSelected);
}

export const SELECTED_CARD_OUTLINE_COLOR = palette.brand;

/** Marks the card whose product is shown beside the list. */
export const SelectedCardOutline = ({ itemCode }: { itemCode: string }) =>
  useIsPlpPaneItemSelected(itemCode) ? <View style={styles.outline} /> : null;

const styles = StyleSheet.create({
  outline: {
    position: 'absolute',
    inset: 0,
    pointerEvents: 'none',
    borderWidth: 2,
    borderRadius: 12,
    borderColor: SELECTED_CARD_OUTLINE_COLOR,
  },
});
