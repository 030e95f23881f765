import { Slider } from '@miblanchard/react-native-slider';
import { StyleSheet, Text, View } from 'react-native';
import { draggableStyle } from '@/components/kit/draggableStyle';
import { formatMoney } from '@/components/kit/Money';
import { sliderProps, SliderThumb } from '@/components/kit/SliderThumb';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

interface Props {
  least: number;
  most: number;
  value: number;
  onChange: (amount: number) => void;
}

const formatDollars = (amount: number) => formatMoney(amount, false, 2, false, 'HK');

/** Slider for an amount in whole dollars. Only its two ends can include cents. */
export function PointSlider({ least, most, value, onChange }: Props) {
  const changePoints = (to: number) => onChange(to >= most ? most : Math.min(most, Math.max(least, Math.round(to))));
  return (
    <View style={draggableStyle}>
      <Slider
        value={value}
        minimumValue={least}
        maximumValue={most}
        onValueChange={([amount = value]) => changePoints(amount)}
        minimumTrackTintColor={palette.active}
        {...sliderProps}
        renderThumbComponent={() => (
          <SliderThumb
            {...{ least, most, value }}
            name={I18n.t('citiPoint.pointRedeem_transactionAmount')}
            text={formatDollars(value)}
            color={palette.active}
            step={(by) => changePoints(value + by)}
          />
        )}
      />
      <View style={styles.ends}>
        <Text style={styles.end}>{formatDollars(least)}</Text>
        <Text style={styles.end}>{formatDollars(most)}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  end: textStyles.caption,
});
