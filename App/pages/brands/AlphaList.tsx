/*
 * Draws a strip of letters that works as a slider. Touches, arrow keys and accessibility actions
 * all go through `chooseLetter`, which reports a new index to the parent, and the parent passes it
 * back as `index`. The strip itself keeps just its position on the page and the height it may use.
 * If that height is too small, `lettersPerRow` converts between rows and letters in both
 * directions.
 */
import { useRef, useState } from 'react';
import { Platform, StyleSheet, Text, View, type GestureResponderEvent } from 'react-native';
import { draggableStyle } from '@/components/kit/draggableStyle';
import { sliderRole } from '@/components/kit/roles';
import { palette, textStyles } from '@/components/theme';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';

interface Props {
  alphaList: readonly string[];
  /** The letter in view. */
  index: number;
  setAlpha: (index: number) => void;
}

const KEYS: Partial<Record<string, number>> = { ArrowUp: -1, ArrowDown: 1 };

/** Alphabet index at the edge of a long list, which scrolls as a finger slides over the letters. */
export function AlphaList({ alphaList, index, setAlpha }: Props) {
  const top = useRef(0);
  // Infinity until the first layout, which gives one letter per row.
  const [height, setHeight] = useState(Infinity);
  // Without enough height for all letters, for example above the keyboard, each shown letter covers several.
  const lettersPerRow = Math.max(1, Math.ceil((alphaList.length * LETTER) / height));
  // For example, 26 letters need 442 of height. With 300 there are 2 letters per row, so A, C, E
  // and so on are shown. If D (index 3) is in view, row 1 is highlighted and shows D instead of C.
  const visibleLetters = alphaList.filter((_, index) => index % lettersPerRow === 0);
  const current = Math.floor(index / lettersPerRow);
  // A finger can slide past either end, and most moves stay on the same letter, so neither is
  // reported.
  const chooseLetter = (next: number) => {
    if (next !== index && next >= 0 && next < alphaList.length) setAlpha(next);
  };
  const handleTouch = ({ nativeEvent }: GestureResponderEvent) =>
    chooseLetter(Math.floor(((nativeEvent.pageY - top.current) / LETTER) * lettersPerRow));
  const keys: object = {
    onKeyDown(event: KeyboardEvent) {
      const delta = KEYS[event.key];
      // Other keys keep their usual effect, such as Tab moving the focus.
      if (!delta) return;
      event.preventDefault();
      chooseLetter(index + delta);
    },
  };
  return (
    <View
      pointerEvents="box-none"
      onLayout={({ nativeEvent: { layout } }) => setHeight(layout.height)}
      style={[styles.edge, { right: useColumnMargin() }]}
    >
      <View
        accessible
        {...sliderRole}
        tabIndex={0}
        accessibilityLabel={I18n.t('brands.letter')}
        aria-valuemin={1}
        aria-valuemax={alphaList.length}
        aria-valuenow={index + 1}
        aria-valuetext={alphaList[index]}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }) =>
          chooseLetter(index + (nativeEvent.actionName === 'increment' ? 1 : -1))
        }
        {...(Platform.OS === 'web' && keys)}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={(event) => {
          // Gives the page position of the strip's top, which later moves are measured from. It
          // relies on the letters ignoring pointer events, as `locationY` would otherwise be
          // relative to a letter.
          top.current = event.nativeEvent.pageY - event.nativeEvent.locationY;
          handleTouch(event);
        }}
        onResponderMove={handleTouch}
        style={[styles.strip, draggableStyle]}
      >
        {visibleLetters.map((alpha, position) => (
          <View key={alpha} pointerEvents="none" style={[styles.letter, position === current && styles.current]}>
            <Text allowFontScaling={false} numberOfLines={1} style={styles.text}>
              {position === current ? alphaList[index] : alpha}
            </Text>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Also the unit for turning a touch into an index, so rows must have exactly this height, without
 * gaps.
 */
const LETTER = 17;
const styles = StyleSheet.create({
  edge: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  strip: { paddingLeft: 14, paddingRight: 6, userSelect: 'none' },
  letter: { width: LETTER, height: LETTER, alignItems: 'center', justifyContent: 'center', borderRadius: LETTER / 2 },
  current: { backgroundColor: palette.accent },
  text: textStyles.badge,
});
