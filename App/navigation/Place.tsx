import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { rememberFocus } from '@/platform/focus';

/** Holds a screen. On the way back to it the keyboard returns to what had opened the next one. */
export function Place({ children }: PropsWithChildren) {
  const view = useRef<View>(null);
  const giveBack = useRef<() => void>(undefined);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (view.current) giveBack.current ??= rememberFocus(view.current);
    if (isFocused) giveBack.current?.();
  }, [isFocused]);
  return (
    // Always the same role: with another one a browser's screen would be drawn anew, without what was typed there.
    <View ref={view} role="main" style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
