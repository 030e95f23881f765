import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SHORT_WINDOW_HEIGHT } from '@/components/theme/windowLayout';

/** The hint and the buttons below the frame. On short screens they are side by side, so that they do not cover it. */
export const ScanControls = ({ children }: { children: ReactNode }) => (
  <View style={[styles.foot, useWindowDimensions().height < SHORT_WINDOW_HEIGHT && styles.low]}>{children}</View>
);

const styles = StyleSheet.create({
  foot: {
    position: 'absolute',
    right: 0,
    bottom: 24,
    left: 0,
    alignItems: 'center',
    gap: 20,
    pointerEvents: 'box-none',
  },
  low: { bottom: 8, flexDirection: 'row', justifyContent: 'center' },
});
