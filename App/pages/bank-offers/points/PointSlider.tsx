/*
 * Draws a slider with its two limits written below it. It keeps no amount of its own: drags and
 * the thumb's steps both pass through `changePoints`, which reports the corrected amount to
 * `onChange`, and the parent returns it as `value`.
 */
import { Slider } from '@miblanchard/react-native-slider';
import { StyleSheet, Text, View } from 'react-native';
import { formatMoney } from '@/components/kit/Money';
import { sliderProps, SliderThumb, useSidewaysDrag } from '@/components/kit/SliderThumb';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

interface Props {
  min: number;
  max: number;
  value: number;
  onChange: (amount: number) => void;
}

const formatDollars = (amount: number) => formatMoney(amount, false, 2, false, 'HK');

/** Slider for an amount in whole dollars. Only its two ends can include cents. */
export function PointSlider({ min, max, value, onChange }: Props) {
  const { frame, disabled } = useSidewaysDrag();
  // The maximum is passed on unrounded. With limits of 50.3 and 120.6, 80.4 becomes 80, 50.4
  // rounds to 50 and is raised to 50.3, and 120.55 rounds to 121 and is capped at 120.6.
  const changePoints = (to: number) => onChange(to >= max ? max : Math.min(max, Math.max(min, Math.round(to))));
  // The slider reports an array of values, and this one has a single thumb. If the array is empty,
  // the current value is used.
  return (
    <View {...frame}>
      <Slider
        disabled={disabled}
        value={value}
        minimumValue={min}
        maximumValue={max}
        onValueChange={([amount = value]) => changePoints(amount)}
        minimumTrackTintColor={palette.active}
        {...sliderProps}
        renderThumbComponent={() => (
          <SliderThumb
            {...{ min, max, value }}
            name={I18n.t('citiPoint.pointRedeem_transactionAmount')}
            text={formatDollars(value)}
            color={palette.active}
            step={(by) => changePoints(value + by)}
          />
        )}
      />
      <View style={styles.ends}>
        <Text style={styles.end}>{formatDollars(min)}</Text>
        <Text style={styles.end}>{formatDollars(max)}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  end: textStyles.caption,
});
