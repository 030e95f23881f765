import { Slider } from '@miblanchard/react-native-slider';
import { Platform, StyleSheet, Text, View } from 'react-native';
import { held } from '@/components/kit/held';
import { formatMoney } from '@/components/kit/Money';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

interface Props {
  least: number;
  most: number;
  value: number;
  onChange: (amount: number) => void;
}

const KEYS: Partial<Record<string, number>> = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 };
const inDollars = (amount: number) => formatMoney(amount, false, 2, false, 'HK');

/** Chooses an amount: whole dollars, and what lies at the two ends. */
export function PointSlider({ least, most, value, onChange }: Props) {
  const move = (to: number) => onChange(to >= most ? most : Math.max(least, Math.round(to)));
  const thumb = () => (
    <View
      accessible
      role="slider"
      tabIndex={0}
      accessibilityLabel={I18n.t('citiPoint.pointRedeem_transactionAmount')}
      aria-valuemin={least}
      aria-valuemax={most}
      aria-valuenow={value}
      aria-valuetext={inDollars(value)}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => move(value + (nativeEvent.actionName === 'increment' ? 1 : -1))}
      {...(Platform.OS === 'web' &&
        ({
          onKeyDown(event: KeyboardEvent) {
            const by = KEYS[event.key];
            if (!by) return;
            event.preventDefault();
            move(value + by);
          },
        } as object))}
      style={styles.thumb}
    />
  );
  return (
    <View style={held}>
      <Slider
        value={value}
        minimumValue={least}
        maximumValue={most}
        onValueChange={([to = value]) => move(to)}
        minimumTrackTintColor={palette.active}
        maximumTrackTintColor={palette.disabled}
        // Its height reaches beyond the slider, over what stands above and below.
        thumbTouchSize={{ width: THUMB, height: 1 }}
        trackStyle={styles.track}
        containerStyle={styles.slider}
        renderThumbComponent={thumb}
      />
      <View style={styles.ends}>
        <Text style={styles.end}>{inDollars(least)}</Text>
        <Text style={styles.end}>{inDollars(most)}</Text>
      </View>
    </View>
  );
}

const THUMB = 40;
const styles = StyleSheet.create({
  slider: { height: THUMB },
  track: { height: 8, borderRadius: 4 },
  thumb: {
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    borderWidth: 8,
    borderColor: palette.active,
    backgroundColor: palette.card,
  },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  end: textStyles.caption,
});
