import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { palette } from '@/components/theme';
import { createAnimatedStyles, AnimatedView } from '@/platform/motion';
import type { FormField } from '@/services/forms/records';

interface Props {
  children: ReactNode;
  /** Highlights the field when its value changes. */
  animation?: boolean;
  data: FormField;
  /** The field's options; fields without options are never highlighted. */
  arrSelected?: readonly unknown[];
}

const DELAY = 300;
const TIME = 1200;

/** Highlights a field that was filled in automatically. */
export function BlinkInput({ children, animation = false, data: { inputValue = '' }, arrSelected }: Props) {
  const [previousValue, setPreviousValue] = useState(inputValue);
  const [isLit, setLit] = useState(false);
  if (previousValue !== inputValue) {
    setPreviousValue(inputValue);
    if (inputValue && arrSelected && animation) setLit(true);
  }
  useEffect(() => {
    if (!isLit) return undefined;
    const timer = setTimeout(() => setLit(false), DELAY + TIME);
    return () => clearTimeout(timer);
  }, [isLit]);
  return (
    <View style={styles.field}>
      {isLit && <AnimatedView aria-hidden style={[styles.band, animatedStyles.blink]} />}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { flexGrow: 1 },
  band: { ...StyleSheet.absoluteFill, borderRadius: 8, backgroundColor: palette.brandTint },
});
const animatedStyles = createAnimatedStyles({
  blink: {
    animationName: { from: { opacity: 0 }, '50%': { opacity: 1 }, to: { opacity: 0 } },
    animationDelay: DELAY,
    animationDuration: TIME,
    animationFillMode: 'both',
  },
});
