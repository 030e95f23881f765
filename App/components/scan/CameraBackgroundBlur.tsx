import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { palette, featureColors } from '@/components/theme';

export interface FrameProps {
  topShadowHeight?: number;
  bottomShadowHeight?: number;
  leftShadowWidth?: number;
  rightShadowWidth?: number;
  edgeColor?: string;
  /** The length and thickness of the corner marks. */
  edgeSize?: number;
  edgeWidth?: number;
  backgroundColor?: string;
  opacity?: number;
  /** Shown inside the scan window. */
  exampleImage?: ReactNode;
}

const CORNERS = [
  ['top', 'left'],
  ['top', 'right'],
  ['bottom', 'left'],
  ['bottom', 'right'],
] as const;

/** Darkens the camera image around the scan window, which keeps its height on short screens. */
export function CameraBackgroundBlur({
  topShadowHeight = 60,
  bottomShadowHeight = 250,
  leftShadowWidth = 35,
  rightShadowWidth = 35,
  edgeColor = palette.onDark,
  edgeSize = 40,
  edgeWidth = 6,
  backgroundColor = featureColors.black,
  opacity = 0.6,
  exampleImage,
}: FrameProps) {
  const shadow = { backgroundColor, opacity };
  return (
    <View aria-hidden style={styles.cover}>
      <View style={[shadow, { flexBasis: topShadowHeight, flexShrink: 1 }]} />
      <View style={styles.middle}>
        <View style={[shadow, { flexBasis: leftShadowWidth, flexGrow: 1 }]} />
        <View style={styles.window}>
          {CORNERS.map(([side, end]) => (
            <View
              key={side + end}
              style={[
                styles.corner,
                { [side]: 0, [end]: 0, width: edgeSize, height: edgeSize, borderColor: edgeColor },
                { [`border${side === 'top' ? 'Top' : 'Bottom'}Width`]: edgeWidth },
                { [`border${end === 'left' ? 'Left' : 'Right'}Width`]: edgeWidth },
              ]}
            />
          ))}
          {exampleImage}
        </View>
        <View style={[shadow, { flexBasis: rightShadowWidth, flexGrow: 1 }]} />
      </View>
      <View style={[shadow, { flexBasis: bottomShadowHeight, flexShrink: 1 }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  middle: { flexGrow: 1, flexShrink: 0, flexBasis: 130, flexDirection: 'row' },
  // The window grows up to its maximum width, and the shadows fill the rest of a wide screen.
  window: { flexGrow: 1000, maxWidth: 480, alignItems: 'center', justifyContent: 'center' },
  corner: { position: 'absolute' },
});
