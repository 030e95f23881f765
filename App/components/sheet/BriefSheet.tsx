import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { NavigationContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef, useState, type PropsWithChildren } from 'react';
import { AppBottomSheetModal, darkBackdrop } from './AppBottomSheetModal';

interface Props {
  snapPoints: (string | number)[];
  /** The time to take the sheet away again. */
  onClosed: () => void;
  /** What tests call the place beside the sheet, which closes it. */
  closeID?: string;
}

/** A sheet that opens by itself. A line has several, and a long cart many lines, so each is there only while it is open. */
export function BriefSheet({ snapPoints, onClosed, closeID, children }: PropsWithChildren<Props>) {
  // The sheet lies over the screens, but navigates from the screen that opened it.
  const screen = useContext(NavigationContext);
  const sheet = useRef<BottomSheetModal>(null);
  const [backdropComponent] = useState(() => darkBackdrop(closeID));
  // The host draws it right after the caller.
  useEffect(() => {
    const frame = requestAnimationFrame(() => sheet.current?.present());
    return () => cancelAnimationFrame(frame);
  }, []);
  // A screen opened from the sheet would lie below it, so the sheet closes first.
  useFocusEffect(useCallback(() => () => sheet.current?.dismiss(), []));
  return (
    <AppBottomSheetModal ref={sheet} snapPoints={snapPoints} backdropComponent={backdropComponent} onDismiss={onClosed}>
      <NavigationContext value={screen}>{children}</NavigationContext>
    </AppBottomSheetModal>
  );
}
