import { StyleSheet, Text, View, type ImageStyle, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import { Image } from './image';
import { PolyfillNativeFeedback } from './PolyfillNativeFeedback';

interface Props<Id> {
  checked?: boolean;
  id?: Id;
  /** Called on a tap. The box is controlled, so it changes only when `checked` does. */
  change?: (id: Id | undefined, checked: boolean, name?: string) => void;
  name?: string;
  /** Test ID of the name. */
  nameID?: string;
  /** Maximum number of lines for the label; 0 or null for no limit. */
  numberOfLines?: number | null;
  disabled?: boolean;
  wrapStyle?: StyleProp<ViewStyle>;
  boxStyle?: StyleProp<ViewStyle>;
  defStyle?: StyleProp<ImageStyle>;
  labelStyle?: StyleProp<TextStyle>;
  /** A label for screen readers, if there is no `name`. */
  accessibilityLabel?: string;
}

/** Rows that set a height are close together. A larger touch area would take taps from the row above. */
function hasHeight(style: StyleProp<ViewStyle>) {
  const { height, minHeight = height } = StyleSheet.flatten(style) ?? {};
  return minHeight !== undefined;
}

export const CheckBox = <Id,>({
  checked = false,
  id,
  change,
  name,
  nameID,
  numberOfLines = 1,
  disabled = false,
  wrapStyle,
  boxStyle,
  defStyle,
  labelStyle,
  accessibilityLabel = name,
}: Props<Id>) => (
  <PolyfillNativeFeedback
    {...testID(TestIds.viewCheckBox)}
    role="checkbox"
    aria-checked={checked}
    accessibilityLabel={accessibilityLabel}
    disabled={disabled}
    visibleSize={BOX_SIZE}
    hitSlop={hasHeight(wrapStyle) ? 0 : undefined}
    onPress={() => change?.(id, !checked, name)}
    style={[styles.row, disabled && styles.disabled, wrapStyle]}
  >
    <View style={[styles.box, boxStyle]}>
      <Image source={checked ? Images.checkBoxOn : Images.checkBoxOff} style={[styles.mark, defStyle]} />
    </View>
    {!!name && (
      <Text {...testID(nameID)} numberOfLines={numberOfLines || undefined} style={[styles.label, labelStyle]}>
        {name}
      </Text>
    )}
  </PolyfillNativeFeedback>
);

const BOX_SIZE = 20;

const styles = StyleSheet.create({
  row: { width: '100%', minHeight: BOX_SIZE, flexDirection: 'row', alignItems: 'center', marginBottom: 13 },
  disabled: { opacity: 0.5 },
  box: { width: BOX_SIZE, height: BOX_SIZE, marginRight: 15 },
  mark: { width: BOX_SIZE, height: BOX_SIZE },
  label: { ...textStyles.caption, flexShrink: 1, lineHeight: 14, color: palette.text },
});
