/*
 * Draws a pressable label with an optional icon on either side, using one colour for the border
 * and for either the background or the text. Presses pass through `useThrottled`, and the test ids
 * of the button and its text derive from the same `testId`.
 */
import { Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import { library } from '@/components/theme/library';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import { getIcon } from './FieldRenderers';
import { useTestIds, type TestIdParts } from './useTestIds';
import { useThrottled } from './useThrottled';

export interface ButtonProps {
  label?: string;
  onPress?: () => void;
  testId?: TestIdParts;
  colorCode?: string;
  /** Colours the text instead of the background. */
  invertColor?: boolean;
  /**
   * Makes the border transparent but does not remove it, so the layout stays the same.
   */
  borderless?: boolean;
  /**
   * Applied after the button's own styles, so it can override the colours chosen here.
   */
  buttonStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  labelLeftIcon?: string;
  labelRightIcon?: string;
  disableThrottle?: boolean;
}

const styles = ComponentLibraryStyles.Common;
/**
 * The `!!` turns an empty name into false, which renders nothing, instead of leaving a string
 * outside a `Text`.
 */
const iconOf = (name?: string) => !!name && <Image source={getIcon(name)} style={styles.buttonIcon} />;

export function Button({
  label = '',
  onPress,
  testId,
  colorCode = library.brand,
  invertColor,
  borderless = false,
  buttonStyle,
  labelStyle,
  labelLeftIcon,
  labelRightIcon,
  disableThrottle = false,
}: ButtonProps) {
  const identifier = useTestIds(testId);
  const press = useThrottled(onPress, disableThrottle);
  // `press` is called without arguments, so the touch event is not handed on.
  return (
    <Touchable
      testID={identifier('button-')}
      onPress={() => press()}
      style={[
        styles.button,
        {
          borderColor: borderless ? 'transparent' : colorCode,
          backgroundColor: invertColor ? palette.card : colorCode,
        },
        buttonStyle,
      ]}
    >
      {iconOf(labelLeftIcon)}
      <Text
        testID={identifier('text-', 'ButtonText')}
        style={[styles.buttonLabel, { color: invertColor ? colorCode : palette.onDark }, labelStyle]}
      >
        {label}
      </Text>
      {iconOf(labelRightIcon)}
    </Touchable>
  );
}
