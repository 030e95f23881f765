import { createContext, useContext, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { palette } from '@/components/theme';
import { isSelectedItem } from '@/utils/listing/cells';

/** What the list beside a product's page is told by the view that holds both. */
export interface PlpPdpSplitPaneValue {
  listWidth?: number;
  numColumns?: number;
  /** Where both panes together stand in the window, while a product is shown. */
  overlayFrame?: { x: number; width: number };
  setOverlayOpen?: (isOpen: boolean) => void;
  /** Adds a way to close an overlay that was opened from the list; what it gives takes that away again. */
  registerOverlayDismisser?: (dismiss: () => void) => () => void;
}

const Pane = createContext<PlpPdpSplitPaneValue>({});
export const PlpPdpSplitPaneProvider = Pane;
export const usePlpPdpSplitPane = () => useContext(Pane);

const Embedded = createContext(false);
/** Stands around a product's page that is shown beside a list. */
export const EmbeddedPdpProvider = Embedded;
export const useIsEmbeddedPdp = () => useContext(Embedded);

/** Holds what is chosen, so that another choice redraws two cards and not the list. */
export function createSelectedItemStore<Selected = string>(initial?: Selected) {
  let selected = initial;
  const listeners = new Set<() => void>();
  return {
    get: () => selected,
    set: (next?: Selected) => {
      if (next === selected) return;
      selected = next;
      for (const listener of listeners) listener();
    },
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
export type SelectedItemStore = ReturnType<typeof createSelectedItemStore<string>>;

const nothingSelected = createSelectedItemStore<string>();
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
