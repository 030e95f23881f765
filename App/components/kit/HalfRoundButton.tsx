import { Platform, Pressable, StyleSheet, Text, type PressableProps, type StyleProp } from 'react-native';
import type { TextStyle, ViewStyle } from 'react-native';
import { Colors, font } from '@/components/theme';
import AppStore from '@/store/AppStore';
import { isExpressMode } from '@/utils/cart/modes';
import { accessibleSettings, TestIds, testID as identifiedBy } from '@/utils/testIds';

interface Props {
  title?: string;
  onPress?: PressableProps['onPress'];
  style?: StyleProp<ViewStyle>;
  confirmBtnText?: StyleProp<TextStyle>;
  disabled?: boolean;
  isHeight?: boolean;
  /** Without it, the current cart decides at the time of drawing. */
  isExpress?: boolean;
  testID?: string;
}

/** The button that closes a screen or a sheet at its lower edge. */
export function HalfRoundButton({
  title = '',
  onPress,
  style,
  confirmBtnText,
  disabled = false,
  isExpress = isExpressMode(AppStore.getState().cart.currentCart),
  testID = TestIds.btnHalfButton,
}: Props) {
  const express = disabled ? styles.expressDisabled : styles.express;
  return (
    <Pressable
      role="button"
      {...identifiedBy(testID)}
      {...accessibleSettings(title)}
      aria-disabled={disabled}
      // On phones a disabled button still answers a touch, by its look alone.
      disabled={disabled && Platform.OS === 'web'}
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
    position: 'absolute',
    bottom: 0,
    width: '100%',
    height: 70,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 35,
    borderTopRightRadius: 35,
    backgroundColor: '#3FA7F3',
  },
  disabled: { backgroundColor: '#3FA7F399' },
  express: { backgroundColor: '#FFC400' },
  expressDisabled: { backgroundColor: '#DDDDDD' },
  dimmed: { opacity: 0.7 },
  lit: { filter: 'brightness(1.07)' },
  text: { ...font('Roboto-Medium'), fontSize: 16, color: Colors.white },
  textExpress: { color: '#3E3E3E' },
  textWhite: { color: '#FFFFFF' },
});
