/*
 * Draws a small card with a translated text and a triangular pointer. The price promotion feature
 * flag changes the geometry: the pointer sits either at the left edge, for a card beside its icon,
 * or at the top, for a card below it, and the top margin and shadow opacity change along with it.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';

interface Props {
  visible?: boolean;
  /** The key of its text. */
  text?: string;
  /**
   * Has to be an array, as it is searched for an elevation. The top margin is applied after these
   * layers, so they can't override it.
   */
  style?: readonly ViewStyle[];
  triangle?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

export function ToolTip({ visible = false, text = '', style = [], triangle, onPress }: Props) {
  if (!visible) return <View />;
  const isRevamped = FeatureFlags.isEnablePricePromotionRevampDisplay();
  // The first layer that sets an elevation wins, even with 0, and 1.5 applies if none does.
  // `ShadowCard` takes the value as a prop of its own.
  const elevation = style.find((layer) => layer.elevation !== undefined)?.elevation ?? 1.5;
  return (
    <Touchable disabled={!onPress} onPress={onPress}>
      <ShadowCard
        isToolTip
        cornerRadius={10}
        elevation={elevation}
        opacity={isRevamped ? 0.1 : 0.3}
        style={[styles.card, style, { marginTop: isRevamped ? 0 : 7 }]}
      >
        <Text style={styles.text}>{I18n.textOf(text)}</Text>
      </ShadowCard>
      <View style={[styles.pointer, isRevamped ? styles.toLeft : styles.up, triangle]} />
    </Touchable>
  );
}

/**
 * The pointer is a box without size, drawn by its borders: between transparent left and right
 * borders, the coloured bottom one forms a triangle that points up. Turning it by -90 degrees
 * makes it point left.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 6,
    paddingHorizontal: 10,
    borderWidth: 0.5,
    borderColor: palette.fill,
    backgroundColor: palette.card,
  },
  text: { ...textStyles.caption, color: featureColors.product.toolTip },
  pointer: {
    position: 'absolute',
    width: 0,
    height: 0,
    borderBottomWidth: 6,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  up: { top: 1, left: 12, borderLeftWidth: 4, borderRightWidth: 4, borderBottomColor: palette.fill },
  toLeft: {
    top: 11,
    // Overlaps the card by a point. Otherwise, a gap is visible where a point isn't a whole number of pixels.
    left: -7,
    borderLeftWidth: 5,
    borderRightWidth: 5,
    borderBottomColor: palette.card,
    transform: [{ rotate: '-90deg' }],
  },
});
