import { memo, useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette, featureColors, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { Images } from '@/images';
import type { ProductOption } from '@/services/product/records';
import { Image } from './image';
import StockStatus from './StockStatus';
import { Touchable } from './Touchable';

interface ColorTagProps {
  active?: boolean;
  disabled?: boolean;
  disabledStyle?: StyleProp<ViewStyle>;
  backgroundColor?: string;
  /** The swatch's path on the commerce platform's host. */
  url?: string;
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
  accessibilityLabel?: string;
}

export const ColorTag = memo(
  ({ active, disabled, disabledStyle, backgroundColor, url, style, onPress, accessibilityLabel }: ColorTagProps) => (
    <Touchable
      role="radio"
      aria-checked={active}
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      visibleSize={28}
      onPress={onPress}
      style={[
        styles.chip,
        active && styles.active,
        disabled && (disabledStyle ?? { opacity: backgroundColor ? 0.15 : 0.5 }),
        style,
      ]}
    >
      {!!url && <Image source={{ uri: EnvConfig.HYBRIS_K7_URL + url }} style={styles.swatch} />}
      {active && <Image source={Images.tickCornerSmall} style={styles.corner} />}
    </Touchable>
  ),
);

interface Props<Color> {
  colors: readonly Color[];
  /** The colour that is selected initially. */
  active?: Color;
  showName?: boolean;
  style?: StyleProp<ViewStyle>;
  onChange?: (color: Color) => void;
}

/** Lets the shopper choose one of a product's colours. */
export function TagColorList<Color extends ProductOption>({ colors, active, showName, style, onChange }: Props<Color>) {
  const [code, choose] = useState(active?.code);
  const name = colors.find((color) => color.code === code)?.colorDescription;
  return (
    <View style={style}>
      <View role="radiogroup" style={styles.row}>
        {colors.map((color) => (
          <ColorTag
            key={color.code}
            active={color.code === code}
            disabled={color.stockStatus === StockStatus.OutOfStock}
            url={color.smallSwatch?.url}
            accessibilityLabel={color.colorDescription}
            onPress={() => {
              choose(color.code);
              onChange?.(color);
            }}
          />
        ))}
      </View>
      {showName && !!name && <Text style={styles.name}>{name}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-start' },
  chip: {
    // Keeps a colour without an image at its full size.
    minWidth: 30,
    height: 30,
    marginRight: 10,
    marginBottom: 10,
    borderWidth: 1,
    borderColor: palette.fill,
    borderRadius: 5,
    backgroundColor: palette.fill,
  },
  active: { borderColor: palette.active, backgroundColor: featureColors.chips.chosen },
  swatch: { width: 28, height: 28, borderRadius: 4 },
  corner: { position: 'absolute', right: -1, bottom: -1, width: 18, height: 18 },
  name: { ...textStyles.caption, lineHeight: 30, color: palette.text },
});
