import { StyleSheet } from 'react-native';
import { palette, textStyles } from '@/components/theme';

/** Styles shared by the resend button and the countdown that replaces it. */
export const pillStyles = StyleSheet.create({
  frame: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 24,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 22,
  },
  icon: { width: 20, height: 20 },
  text: { ...textStyles.label, color: palette.brand },
});
