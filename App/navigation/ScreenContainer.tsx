import { useIsFocused, useNavigation, useNavigationState, useRoute } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef, useState, type PropsWithChildren } from 'react';
import { Platform, StyleSheet, View, type HostInstance } from 'react-native';
import { rememberFocus } from '@/platform/focus';
import { HeavyContent } from '@/platform/heavyContent';
import { lastTimestamp, timeSinceTouch } from '@/utils/lastTouch';

/** Maximum time (ms) between the two taps of a double tap. */
const DOUBLE_TAP = 300;

/**
 * The number of pages that keep their images on phones, besides the home page, to which shoppers return from anywhere.
 * Those of a single product page take up to 40 MB.
 */
const COMPLETE_PAGES = 6;

/** Wraps a screen. When the shopper returns to it, the focus returns to the element that opened the next screen. */
export function ScreenContainer({ children }: PropsWithChildren) {
  const view = useRef<HostInstance>(null);
  const giveBack = useRef<() => void>(undefined);
  const isFocused = useIsFocused();
  const navigation = useNavigation();
  const { key } = useRoute();
  const isComplete = useNavigationState(({ routes, index }) => {
    const position = routes.findIndex((route) => route.key === key);
    return position === 0 || position > index - COMPLETE_PAGES;
  });
  useEffect(() => {
    if (view.current) giveBack.current ??= rememberFocus(view.current);
    if (isFocused) giveBack.current?.();
  }, [isFocused]);
  // If the screen opens slowly or automatically, it accepts taps immediately.
  const [isCovered, setCovered] = useState(() => timeSinceTouch() < DOUBLE_TAP);
  useEffect(() => {
    if (!isCovered) return undefined;
    // Rendering the screen has already taken part of this time, or all of it.
    const timer = setTimeout(() => setCovered(false), DOUBLE_TAP - timeSinceTouch());
    return () => clearTimeout(timer);
  }, [isCovered]);
  /** Timestamp of the last touch before the screen was opened, left or returned to. */
  const firstTap = useRef(-Infinity);
  useLayoutEffect(() => {
    firstTap.current = lastTimestamp();
  }, [isFocused]);
  return (
    // The role must not change: it determines the HTML element, and with another one the screen would be remounted and
    // lose what was typed there.
    <View
      ref={view}
      role="main"
      // On phones, the second half of a double tap can also hit the screen that the first one has left or returned to. A
      // cover would stay longer on a busy phone, and keep the shopper from scrolling.
      onStartShouldSetResponderCapture={({ nativeEvent }) =>
        nativeEvent.timestamp - firstTap.current < DOUBLE_TAP ||
        // A busy phone reports several taps at once. The first one may have left the screen, which has not rendered since.
        (isFocused && !navigation.isFocused())
      }
      style={styles.fill}
    >
      <HeavyContent value={isComplete || Platform.OS === 'web'}>{children}</HeavyContent>
      {/* The second half of a double tap is not meant for the new screen. */}
      {isCovered && <View style={styles.cover} />}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // On phones, the headers' `zIndex` also counts here, and an empty view without one would be left out.
  cover: { ...StyleSheet.absoluteFill, zIndex: 100 },
});
