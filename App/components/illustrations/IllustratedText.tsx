import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type TextProps } from 'react-native';
import { Image } from '@/components/kit/image';
import type { BundledImage } from '@/components/kit/image/Picture';
import { textStyles } from '@/components/theme';
import { SHORT_WINDOW_HEIGHT } from '@/components/theme/windowLayout';

/** The window size that the images are designed for. */
const DESIGN_SIZE = { width: 375, height: 700 };

/** The scale for images and texts, and whether the window is so short that texts go beside their image. */
export function useIllustrationLayout() {
  const { width, height } = useWindowDimensions();
  const isLow = height < SHORT_WINDOW_HEIGHT && width > height;
  const scale = isLow ? height / SHORT_WINDOW_HEIGHT : Math.min(width / DESIGN_SIZE.width, height / DESIGN_SIZE.height);
  return { isLow, scale: Math.max(0.6, Math.min(scale, 1.4)) };
}

interface PictureProps {
  image: BundledImage;
  /** The size on a phone. */
  size: readonly [width: number, height: number];
}
export function Illustration({ image, size: [width, height] }: PictureProps) {
  const { scale } = useIllustrationLayout();
  return <Image source={image} resizeMode="contain" style={{ width: width * scale, height: height * scale }} />;
}

/** Text whose font size grows with the window, but never shrinks. */
export function ScalableText({ variant, style, ...props }: TextProps & { variant: keyof typeof textStyles }) {
  const { scale } = useIllustrationLayout();
  const fontSize = textStyles[variant].fontSize * Math.max(1, scale);
  return <Text {...props} style={[textStyles[variant], { fontSize, lineHeight: fontSize * 1.35 }, style]} />;
}

interface Props extends PictureProps {
  /** Puts the image below the text. */
  isBelow?: boolean;
  children: ReactNode;
}

/** An image and its text, for any window size. */
export function IllustratedText({ isBelow = false, children, ...illustration }: Props) {
  const { isLow } = useIllustrationLayout();
  return (
    <View style={[styles.scene, isLow && styles.beside]}>
      {!isBelow && <Illustration {...illustration} />}
      <View style={[styles.words, isLow && styles.half]}>{children}</View>
      {isBelow && <Illustration {...illustration} />}
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { alignItems: 'center', justifyContent: 'center', gap: 28 },
  beside: { flexDirection: 'row', gap: 40 },
  words: { maxWidth: 560, alignItems: 'center', gap: 16 },
  half: { flexShrink: 1 },
});
