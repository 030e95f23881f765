import { useEffect, useEffectEvent } from 'react';
import { Keyboard } from 'react-native';

/** Calls `finish` when the keyboard hides: Android's back key hides it without blurring the field. */
export function useOnKeyboardHide(isTyping: boolean, finish: () => void) {
  const finishNow = useEffectEvent(finish);
  useEffect(() => {
    if (!isTyping) return undefined;
    const listener = Keyboard.addListener('keyboardDidHide', () => finishNow());
    return () => listener.remove();
  }, [isTyping]);
}
