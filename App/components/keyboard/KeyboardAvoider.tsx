import { createContext, useEffect, useState, type PropsWithChildren } from 'react';
import { Keyboard, Platform, StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { bringIntoView, type ScrollableElement } from '@/platform/bringIntoView';

/** How much room the open keyboard takes from the app. */
export const KeyboardHeight = createContext(0);

/** iOS sends an event before the keyboard hides, Android only afterwards. */
const HIDE_EVENT = Platform.OS === 'ios' ? 'keyboardWillHide' : 'keyboardDidHide';

/** The keyboard's height above the bottom inset, which the app keeps free anyway. */
function useKeyboardHeight() {
  const [keyboardFrame, setKeyboardFrame] = useState({ height: 0, screenY: 0 });
  const { height: window } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => setKeyboardFrame(endCoordinates)),
      Keyboard.addListener(HIDE_EVENT, () => setKeyboardFrame({ height: 0, screenY: 0 })),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, []);
  // Android already excludes the inset. On iOS, part of the keyboard can be below the screen.
  if (Platform.OS !== 'ios' || !keyboardFrame.height) return keyboardFrame.height;
  return Math.max(window - keyboardFrame.screenY - bottom, 0);
}

/** Time (ms) until the screens have their new size. */
const SETTLING = 100;
function showField() {
  const timer = setTimeout(() => {
    const field = TextInput.State.currentlyFocusedInput() as unknown as ScrollableElement | null;
    if (field) bringIntoView(field);
  }, SETTLING);
  return () => clearTimeout(timer);
}

/** iPhones don't scroll along with a field that grows while its text is typed. */
const followField: object = { onFocus: showField, onChange: Platform.OS === 'ios' ? showField : undefined };

/**
 * Shrinks the app to end above the keyboard, so that nothing else has to handle it, and keeps the focused field
 * visible. The system does neither: since apps extend to the screen's edges, even Android draws the keyboard over them.
 */
export function KeyboardAvoider({ children }: PropsWithChildren) {
  const height = useKeyboardHeight();
  useEffect(() => (height ? showField() : undefined), [height]);
  return (
    <KeyboardHeight value={height}>
      <View {...(height > 0 && followField)} style={[styles.fill, { marginBottom: height }]}>
        {children}
      </View>
    </KeyboardHeight>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
