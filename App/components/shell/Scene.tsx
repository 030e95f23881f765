import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Image } from '@/components/kit/image';
import type { Packaged } from '@/components/kit/image/Picture';

/** The window that the pictures are drawn for. */
const DRAWN_FOR = { width: 375, height: 700 };
/** A window as low as this is a phone on its side. */
const LOW = 480;

/** How much room there is for pictures, and whether words stand beside them. */
export function useStage() {
  const { width, height } = useWindowDimensions();
  const isLow = height < LOW && width > height;
  const room = Math.min((isLow ? width / 2 : width) / DRAWN_FOR.width, height / (isLow ? LOW : DRAWN_FOR.height));
  return { isLow, scale: Math.max(0.6, Math.min(room, 1.4)) };
}

interface Props {
  picture: Packaged;
  /** Its size on a phone. */
  size: readonly [width: number, height: number];
  /** Words first. */
  isBelow?: boolean;
  children: ReactNode;
}

/** A picture with words to it, in any window. */
export function Scene({ picture, size: [width, height], isBelow = false, children }: Props) {
  const { isLow, scale } = useStage();
  const image = (
    <Image source={picture} resizeMode="contain" style={{ width: width * scale, height: height * scale }} />
  );
  return (
    <View style={[styles.scene, isLow && styles.beside]}>
      {!isBelow && image}
      <View style={[styles.words, isLow && styles.half]}>{children}</View>
      {isBelow && image}
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { alignItems: 'center', justifyContent: 'center', gap: 28 },
  beside: { flexDirection: 'row', gap: 40 },
  words: { maxWidth: 440, alignItems: 'center', gap: 12 },
  half: { flexShrink: 1 },
});
