import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { isBlockingOverlayOpen } from '@/components/popup/overlayList';
import { palette, featureColors, textStyles } from '@/components/theme';
import { toTimestamp } from '@/utils/dates/clock';

/** The styles of the countdown. */
export enum CountdownType {
  /** For `CountdownBar`. */
  TYPE_ONE,
  /** For banners on the home and order pages. */
  TYPE_TWO,
  /** For the thank-you page. */
  TYPE_THREE,
  /** Blue, with wider gaps. */
  TYPE_FOUR,
}

interface Props {
  /** As the server sends it; without an offset it is UTC. */
  endDate: string;
  countDownType?: CountdownType;
  onTimeUp?: () => void;
}

const SECOND = 1000;
const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Counts down until products can no longer be added to an order. Days are shown as hours. */
export function AdditionalOrderCountdown({ endDate, countDownType = CountdownType.TYPE_ONE, onTimeUp }: Props) {
  const variantStyles = stylesByType[countDownType];
  const end = toTimestamp(endDate, { zone: 'Z' });
  const [now, setNow] = useState(Date.now);
  const tick = useEffectEvent(() => {
    setNow(Date.now());
    // Waits while an overlay is open, because an order placed in the last second can still be paid.
    if (end > Date.now() || isBlockingOverlayOpen()) return true;
    onTimeUp?.();
    return false;
  });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    const timer = setInterval(() => {
      if (!tick()) clearInterval(timer);
    }, SECOND);
    return () => clearInterval(timer);
  }, [isFocused, end]);

  const seconds = Math.max(0, Math.floor((end - now) / SECOND)) || 0;
  const timeParts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  return (
    <View style={[styles.row, countDownType === CountdownType.TYPE_FOUR && styles.wide]}>
      {timeParts.map((value, unit) => (
        <ShadowCard key={unit} cornerRadius={5} style={[styles.box, variantStyles.box]}>
          <Text allowFontScaling={false} style={variantStyles.number}>
            {twoDigits(value)}
          </Text>
        </ShadowCard>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 3 },
  wide: { gap: 8 },
  box: { minWidth: 34, alignItems: 'center', padding: 4 },
});
const countdownStyles = (backgroundColor: string) => ({
  box: { backgroundColor },
  number: { ...textStyles.total, color: palette.onDark },
});
const stylesByType = {
  [CountdownType.TYPE_ONE]: { box: undefined, number: textStyles.heading },
  [CountdownType.TYPE_TWO]: {
    box: { borderWidth: 1, borderColor: featureColors.urgent },
    number: { ...textStyles.total, color: featureColors.urgent },
  },
  [CountdownType.TYPE_THREE]: countdownStyles(featureColors.urgent),
  [CountdownType.TYPE_FOUR]: countdownStyles(featureColors.countdown),
};
