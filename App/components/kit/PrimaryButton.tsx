import type { ComponentProps } from 'react';
import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { RoundButton } from './RoundButton';

interface Props extends Omit<ComponentProps<typeof RoundButton>, 'children'> {
  label?: string;
}

/** The primary button, in the colour of the current shop. */
export function PrimaryButton({ label, style, ...props }: Props) {
  const isExpress = useIsExpress();
  return (
    <RoundButton {...props} style={[styles.button, isExpress && styles.express, style]}>
      <Text style={[styles.label, isExpress && styles.onExpress]}>{label}</Text>
    </RoundButton>
  );
}

const styles = StyleSheet.create({
  button: { backgroundColor: palette.brand },
  express: { backgroundColor: palette.accent },
  label: { ...textStyles.button, textAlign: 'center' },
  onExpress: { color: palette.text },
});
