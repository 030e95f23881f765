import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState, type PropsWithChildren } from 'react';
import { StyleSheet, View, type HostInstance } from 'react-native';
import { rememberFocus } from '@/platform/focus';
import { sinceTouch } from '@/utils/lastTouch';

/** The two halves of a double tap begin no further apart (ms). */
const DOUBLE_TAP = 300;

/** Holds a screen. On the way back to it the keyboard returns to what had opened the next one. */
export function Place({ children }: PropsWithChildren) {
  const view = useRef<HostInstance>(null);
  const giveBack = useRef<() => void>(undefined);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (view.current) giveBack.current ??= rememberFocus(view.current);
    if (isFocused) giveBack.current?.();
  }, [isFocused]);
  // A screen that opens slowly or by itself is free at once.
  const [isCovered, setCovered] = useState(() => sinceTouch() < DOUBLE_TAP);
  useEffect(() => {
    if (!isCovered) return undefined;
    // Drawing the screen may have taken longer than that.
    const timer = setTimeout(() => setCovered(false), DOUBLE_TAP - sinceTouch());
    return () => clearTimeout(timer);
  }, [isCovered]);
  return (
    // Always the same role: with another one a browser's screen would be redrawn, without what was typed there.
    <View ref={view} role="main" style={styles.fill}>
      {children}
      {/* The second half of a double tap is not meant for what appears under the finger. */}
      {isCovered && <View style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
