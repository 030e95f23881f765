import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useRef, useState, type ComponentProps } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { usePlpPdpSplitPane } from '@/components/split/pane';
import type { ProductSearchResult } from '@/services/product/records';
import { FilterView } from './FilterView';
import { OverlayPortal } from './OverlayPortal';

interface Props extends Omit<
  ComponentProps<typeof FilterView>,
  'right' | 'paneWidth' | 'isOpen' | 'onApply' | 'onCancel'
> {
  onApply: (result: ProductSearchResult, isReset: boolean) => void;
  /** Called when the pane closes and the list stays as it was. */
  onCancel?: () => void;
}

/** Opens a list's filter above all screens. It moves with the list when the window is resized. */
export function FilterPane({ onApply, onCancel, ...view }: Props) {
  const { overlayFrame, listWidth, setOverlayOpen, registerOverlayDismisser } = usePlpPdpSplitPane();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const [isOpen, setOpen] = useState(true);
  /** Prevents closing it twice: a response may arrive after it was closed, or a button may be tapped twice. */
  const isClosed = useRef(false);
  const close = (onClosed?: () => void) => {
    if (isClosed.current) return;
    isClosed.current = true;
    setOpen(false);
    onClosed?.();
  };
  const cancel = () => close(onCancel);
  const dismiss = useEffectEvent(cancel);
  useEffect(() => {
    if (!isOpen) return undefined;
    setOverlayOpen?.(true);
    const unregister = registerOverlayDismisser?.(() => dismiss());
    return () => {
      unregister?.();
      setOverlayOpen?.(false);
    };
  }, [isOpen, setOverlayOpen, registerOverlayDismisser]);

  const screen = useContext(NavigationContext);
  // A message or a link can open another screen below it.
  useEffect(() => screen?.addListener('blur', () => dismiss()), [screen]);

  return (
    <OverlayPortal onClose={cancel} onRemoved={view.onClosed}>
      <FilterView
        {...view}
        // In a split view, the pane belongs to the list's side.
        right={overlayFrame && listWidth ? window.width - overlayFrame.x - listWidth : insets.right}
        paneWidth={listWidth ?? window.width}
        isOpen={isOpen}
        onApply={(result, isReset) => close(() => onApply(result, isReset))}
        onCancel={cancel}
      />
    </OverlayPortal>
  );
}
