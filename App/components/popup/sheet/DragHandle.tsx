import { useMemo } from 'react';
import { PanResponder, StyleSheet, View } from 'react-native';
import { palette } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

/** Shorter movements do not count as a swipe. */
const SWIPE = 20;

/** The handle at the top of a sheet, for swiping it away. */
export function DragHandle({ onSwipeDown }: { onSwipeDown?: () => void }) {
  const { panHandlers } = useMemo(
    () =>
      PanResponder.create({
        onStartShouldSetPanResponder: () => true,
        onPanResponderRelease(_, { dy }) {
          if (dy > SWIPE) onSwipeDown?.();
        },
      }),
    [onSwipeDown],
  );
  return (
    <View {...testID(TestIds.viewSheetHandle)} {...panHandlers} style={styles.strip}>
      <View collapsable={false} style={styles.reach} />
      <View style={styles.bar} />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    userSelect: 'none',
    zIndex: 1,
    width: 100,
    height: 24,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
  },
  // Extends the touch area a little beyond the strip.
  reach: { position: 'absolute', top: -10, bottom: -10, left: -50, right: -50 },
  bar: { width: 40, height: 4, borderRadius: 2, backgroundColor: palette.disabled },
});
