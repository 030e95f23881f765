import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { NavigationContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef, useState, type PropsWithChildren } from 'react';
import { AppBottomSheetModal, darkBackdrop } from './AppBottomSheetModal';

interface Props {
  snapPoints: (string | number)[];
  /** Called when the sheet has closed, to unmount it. */
  onClosed: () => void;
  /** Test ID of the backdrop, which closes the sheet. */
  closeID?: string;
}

/**
 * A sheet that opens when it is mounted. Each cart line has several, and a long cart has many lines, so mount it only
 * while it is open.
 */
export function AutoOpenSheet({ snapPoints, onClosed, closeID, children }: PropsWithChildren<Props>) {
  // The sheet is rendered above the screens, but navigates from the screen that opened it.
  const screen = useContext(NavigationContext);
  const sheet = useRef<BottomSheetModal>(null);
  const [backdropComponent] = useState(() => darkBackdrop(closeID));
  // `SheetHost` renders the sheet right after this component.
  useEffect(() => {
    const frame = requestAnimationFrame(() => sheet.current?.present());
    return () => cancelAnimationFrame(frame);
  }, []);
  // A screen opened from the sheet would be hidden below it, so the sheet closes first.
  useFocusEffect(useCallback(() => () => sheet.current?.dismiss(), []));
  return (
    <AppBottomSheetModal ref={sheet} snapPoints={snapPoints} backdropComponent={backdropComponent} onDismiss={onClosed}>
      <NavigationContext value={screen}>{children}</NavigationContext>
    </AppBottomSheetModal>
  );
}
