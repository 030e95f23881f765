import { Platform, Pressable, StyleSheet, Text, type PressableProps, type StyleProp } from 'react-native';
import type { TextStyle, ViewStyle } from 'react-native';
import { palette, featureColors, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { centeredColumn } from '@/components/theme/windowLayout';
import { accessibleSettings, TestIds, testID as identifiedBy } from '@/utils/testIds';

interface Props {
  title?: string;
  onPress?: PressableProps['onPress'];
  style?: StyleProp<ViewStyle>;
  confirmBtnText?: StyleProp<TextStyle>;
  disabled?: boolean;
  isHeight?: boolean;
  testID?: string;
}

/** The main button at the bottom of a screen or sheet. */
export function HalfRoundButton({
  title = '',
  onPress,
  style,
  confirmBtnText,
  disabled = false,
  testID = TestIds.btnHalfButton,
}: Props) {
  const isExpress = useIsExpress();
  const express = disabled ? styles.expressDisabled : styles.express;
  return (
    <Pressable
      role="button"
      {...identifiedBy(testID)}
      {...accessibleSettings(title)}
      aria-disabled={disabled}
      // On phones, a disabled button still has a pressed style. Android needs `false`, or taps would go to what lies below
      // it. On iPhones, that would hide from VoiceOver that the button is disabled.
      disabled={Platform.select({ web: disabled, android: false })}
      onPress={disabled ? undefined : onPress}
      style={({ pressed }) => [
        styles.button,
        disabled && styles.disabled,
        style,
        isExpress && express,
        pressed && (disabled ? styles.dimmed : styles.lit),
      ]}
    >
      <Text style={[styles.text, confirmBtnText, isExpress && (disabled ? styles.textWhite : styles.textExpress)]}>
        {title}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    ...centeredColumn,
    position: 'absolute',
    bottom: 0,
    minHeight: 70,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 35,
    borderTopRightRadius: 35,
    backgroundColor: palette.active,
  },
  disabled: { backgroundColor: featureColors.buttons.roundOff },
  express: { backgroundColor: palette.accent },
  expressDisabled: { backgroundColor: palette.disabled },
  dimmed: { opacity: 0.7 },
  lit: { filter: 'brightness(1.07)' },
  text: textStyles.brightButton,
  textExpress: { ...textStyles.button, color: palette.text },
  textWhite: textStyles.button,
});
