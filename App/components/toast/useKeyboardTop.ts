import { useEffect, useState } from 'react';
import { Keyboard, Platform } from 'react-native';

const EVENTS =
  Platform.OS === 'ios' ? (['keyboardWillChangeFrame'] as const) : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Where the keyboard's upper edge is on the screen, once it has moved. */
export function useKeyboardTop(follows: boolean) {
  const [top, setTop] = useState(Infinity);
  useEffect(() => {
    if (!follows) return undefined;
    const listeners = EVENTS.map((event) =>
      Keyboard.addListener(event, ({ endCoordinates }) => setTop(endCoordinates.screenY)),
    );
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, [follows]);
  return follows ? top : Infinity;
}
