import { useState } from 'react';
import { PanResponder, Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import { palette } from '@/components/theme';
import { sliderRole } from './roles';

interface Props {
  name: string;
  min: number;
  max: number;
  value: number;
  /** The value as screen readers announce it. */
  text: string;
  color: string;
  /** Moves the value one step up (1) or down (-1), for the arrow keys and screen readers. */
  step: (by: number) => void;
}

const KEYS: Partial<Record<string, number>> = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 };

/** The thumb of a slider, which is moved by touch or with the keyboard. */
export const SliderThumb = ({ name, min, max, value, text, color, step }: Props) => (
  <View
    accessible
    {...sliderRole}
    tabIndex={0}
    accessibilityLabel={name}
    aria-valuemin={min}
    aria-valuemax={max}
    aria-valuenow={value}
    aria-valuetext={text}
    accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
    onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1)}
    {...(Platform.OS === 'web' &&
      ({
        onKeyDown(event: KeyboardEvent) {
          const delta = KEYS[event.key];
          if (!delta) return;
          event.preventDefault();
          step(delta);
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

/** The style of a slider with these thumbs. */
export const sliderProps = {
  maximumTrackTintColor: palette.disabled,
  // A greater height would extend over the content above and below the slider.
  thumbTouchSize: { width: SIZE, height: 1 },
  trackStyle: styles.track,
  containerStyle: styles.slider,
};

/** A movement (px) up to this length is not a drag yet. */
const STILL = 6;
const webStyle = Platform.OS === 'web' && ({ touchAction: 'pan-y' } as ViewStyle);

/**
 * Lets a finger move a slider only sideways. Otherwise, it would jump to a finger that scrolls the page. Returns the
 * props for the view around it, and whether the slider is disabled.
 */
export function useSidewaysDrag() {
  const [disabled, setDisabled] = useState(true);
  const [{ panHandlers }] = useState(() =>
    // Only observes the touch. The slider itself responds to it.
    PanResponder.create({
      onStartShouldSetPanResponderCapture({ nativeEvent }) {
        // A mouse scrolls with its wheel, so the slider also moves to where it is clicked.
        setDisabled(!('type' in nativeEvent && nativeEvent.type === 'mousedown'));
        return false;
      },
      onMoveShouldSetPanResponderCapture(_, { dx, dy }) {
        if (Math.abs(dx) > Math.max(STILL, Math.abs(dy))) setDisabled(false);
        return false;
      },
    }),
  );
  return { frame: { ...panHandlers, style: webStyle }, disabled };
}
