import { Platform, StyleSheet, View } from 'react-native';
import { palette } from '@/components/theme';

interface Props {
  name: string;
  least: number;
  most: number;
  value: number;
  /** The value as it is read out. */
  text: string;
  color: string;
  /** One step up (1) or down (-1), by the arrow keys or a screen reader. */
  step: (by: number) => void;
}

const KEYS: Partial<Record<string, number>> = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 };

/** What a finger or the keyboard moves along a slider. */
export const SliderThumb = ({ name, least, most, value, text, color, step }: Props) => (
  <View
    accessible
    role="slider"
    tabIndex={0}
    accessibilityLabel={name}
    aria-valuemin={least}
    aria-valuemax={most}
    aria-valuenow={value}
    aria-valuetext={text}
    accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
    onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1)}
    {...(Platform.OS === 'web' &&
      ({
        onKeyDown(event: KeyboardEvent) {
          const by = KEYS[event.key];
          if (!by) return;
          event.preventDefault();
          step(by);
        },
      } as object))}
    style={[styles.thumb, { borderColor: color }]}
  />
);

const SIZE = 40;
const styles = StyleSheet.create({
  slider: { height: SIZE },
  track: { height: 8, borderRadius: 4 },
  thumb: { width: SIZE, height: SIZE, borderRadius: SIZE / 2, borderWidth: 8, backgroundColor: palette.card },
});

/** The look of a slider with such thumbs. */
export const sliderLook = {
  maximumTrackTintColor: palette.disabled,
  // Its height reaches beyond the slider, over what is above and below.
  thumbTouchSize: { width: SIZE, height: 1 },
  trackStyle: styles.track,
  containerStyle: styles.slider,
};
