import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';

interface Props {
  active?: boolean;
  label?: string;
  /** Number of products; 0 is not shown. */
  count?: number;
  onPress?: (value: string) => void;
  /** Passed to `onPress`, so that all rows of a list can share one handler. */
  value?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Shown before the box, instead of the label and the count. */
  children?: ReactNode;
}

/** A checkbox with its number of products in a pill. Memoized, because there are many brands. */
export const CheckBoxK7 = memo(function CheckBoxK7({
  active = false,
  label,
  count,
  onPress,
  value = '',
  disabled = false,
  style,
  textStyle,
  children,
}: Props) {
  const text = disabled ? I18n.t('checkout$.full') : label;
  return (
    <Touchable
      role="checkbox"
      aria-checked={active}
      accessibilityLabel={label && count ? `${label} (${count})` : label}
      disabled={disabled}
      visibleSize={HEIGHT + GAP}
      onPress={() => onPress?.(value)}
      style={[styles.row, disabled && styles.disabled, style]}
    >
      {children}
      <Image source={active ? Images.checkBoxOn : Images.checkBoxOff} style={styles.box} />
      {!children && !!label && <Text style={[styles.label, textStyle, disabled && styles.full]}>{text}</Text>}
      {!children && !!count && (
        <View style={styles.pill}>
          <Text style={styles.count}>{count}</Text>
        </View>
      )}
    </Touchable>
  );
});

const HEIGHT = 30;
const GAP = 8;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: HEIGHT, marginBottom: GAP, borderRadius: 5 },
  disabled: { backgroundColor: palette.faded },
  box: { width: 20, height: 20 },
  label: { ...textStyles.body, flexShrink: 1 },
  full: { color: palette.onDark },
  pill: { paddingHorizontal: 8, paddingVertical: 1, borderRadius: 9, backgroundColor: palette.brandTint },
  count: { ...textStyles.badge, color: palette.brand },
});
