import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { NavigationContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef, type PropsWithChildren } from 'react';
import { AppBottomSheetModalDark } from './AppBottomSheetModal';

export { dismissSheets as closeSheet } from './SheetHost';

interface Props {
  snapPoints: (string | number)[];
  /** The time to take the sheet away again. */
  onClosed: () => void;
}

/** A sheet that opens by itself. A line has several, and a long cart many lines, so each is there only while it is open. */
export function BriefSheet({ snapPoints, onClosed, children }: PropsWithChildren<Props>) {
  // The sheet lies over the screens, and leads on from its own.
  const screen = useContext(NavigationContext);
  const sheet = useRef<BottomSheetModal>(null);
  // The host draws it right after the caller.
  useEffect(() => {
    const frame = requestAnimationFrame(() => sheet.current?.present());
    return () => cancelAnimationFrame(frame);
  }, []);
  // A screen opened from the sheet would lie below it, so the sheet closes first.
  useFocusEffect(useCallback(() => () => sheet.current?.dismiss(), []));
  return (
    <AppBottomSheetModalDark ref={sheet} snapPoints={snapPoints} onDismiss={onClosed}>
      <NavigationContext value={screen}>{children}</NavigationContext>
    </AppBottomSheetModalDark>
  );
}
