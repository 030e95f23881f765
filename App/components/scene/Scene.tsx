import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type TextProps } from 'react-native';
import { Image } from '@/components/kit/image';
import type { Packaged } from '@/components/kit/image/Picture';
import { textStyles } from '@/components/theme';
import { LOW_WINDOW } from '@/components/theme/windowLayout';

/** The window that the pictures are drawn for. */
const DRAWN_FOR = { width: 375, height: 700 };

/** How large things may be, and whether the window is so low that words are beside their picture. */
export function useStage() {
  const { width, height } = useWindowDimensions();
  const isLow = height < LOW_WINDOW && width > height;
  const room = isLow ? height / LOW_WINDOW : Math.min(width / DRAWN_FOR.width, height / DRAWN_FOR.height);
  return { isLow, scale: Math.max(0.6, Math.min(room, 1.4)) };
}

interface PictureProps {
  picture: Packaged;
  /** On a phone. */
  size: readonly [width: number, height: number];
}
export function ScenePicture({ picture, size: [width, height] }: PictureProps) {
  const { scale } = useStage();
  return <Image source={picture} resizeMode="contain" style={{ width: width * scale, height: height * scale }} />;
}

/** Letters that grow with the window, but never shrink. */
export function SceneText({ look, style, ...props }: TextProps & { look: keyof typeof textStyles }) {
  const { scale } = useStage();
  const fontSize = textStyles[look].fontSize * Math.max(1, scale);
  return <Text {...props} style={[textStyles[look], { fontSize, lineHeight: fontSize * 1.35 }, style]} />;
}

interface Props extends PictureProps {
  /** Words first. */
  isBelow?: boolean;
  children: ReactNode;
}

/** A picture and what it says, in any window. */
export function Scene({ isBelow = false, children, ...picture }: Props) {
  const { isLow } = useStage();
  return (
    <View style={[styles.scene, isLow && styles.beside]}>
      {!isBelow && <ScenePicture {...picture} />}
      <View style={[styles.words, isLow && styles.half]}>{children}</View>
      {isBelow && <ScenePicture {...picture} />}
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { alignItems: 'center', justifyContent: 'center', gap: 28 },
  beside: { flexDirection: 'row', gap: 40 },
  words: { maxWidth: 560, alignItems: 'center', gap: 16 },
  half: { flexShrink: 1 },
});
