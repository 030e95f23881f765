import { useRef, type ComponentRef } from 'react';
import {
  Platform,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { sliderRole } from '@/components/kit/roles';
import { MIN_TOUCH_TARGET } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';

export interface WheelRow {
  value: string;
  label: string;
}
interface Props {
  data: readonly WheelRow[];
  value: string;
  onValueChanged: (change: { item: WheelRow }) => void;
  accessibilityLabel?: string;
}

const isWeb = Platform.OS === 'web';
/** Height of the buttons above the wheel, in rows. */
const BUTTONS = 1.2;
const KEYS: Partial<Record<string, (index: number, last: number) => number>> = {
  ArrowUp: (index) => index - 1,
  ArrowDown: (index) => index + 1,
  PageUp: (index) => index - 5,
  PageDown: (index) => index + 5,
  Home: () => 0,
  End: (_, last) => last,
};

/**
 * A wheel that selects the row in its middle. It can be turned by finger, mouse wheel and keys, and rows can be tapped.
 */
export function Wheel({ data, value, onValueChanged, accessibilityLabel }: Props) {
  const { fontScale, height: windowHeight } = useWindowDimensions();
  const height = Math.round(MIN_TOUCH_TARGET * Math.max(1, fontScale));
  const { top, bottom } = useSafeAreaInsets();
  const room = windowHeight - top - bottom;
  // The number of rows above and below the selected one. With large text, two would push the buttons off the screen.
  const neighbours = [2, 1].find((count) => (BUTTONS + 2 * count + 1) * height <= room) ?? 0;
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const lastIndex = data.length - 1;
  const selectedIndex = Math.max(
    0,
    data.findIndex((row) => row.value === value),
  );
  const chooseItem = (index: number) => {
    const item = data[Math.min(lastIndex, Math.max(0, index))];
    if (item && item.value !== value) onValueChanged({ item });
  };
  const scrollToItem = (index: number) => {
    chooseItem(index);
    list.current?.scrollTo({ y: Math.min(lastIndex, Math.max(0, index)) * height, animated: false });
  };
  const keys: object = {
    onKeyDown(event: KeyboardEvent) {
      const next = KEYS[event.key];
      if (!next) return;
      event.preventDefault();
      scrollToItem(next(selectedIndex, lastIndex));
    },
  };
  const emptyRows = Array.from({ length: neighbours }, (_, row) => <View key={row} style={[styles.row, { height }]} />);
  return (
    <View
      accessible
      {...sliderRole}
      tabIndex={0}
      accessibilityLabel={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={lastIndex}
      aria-valuenow={selectedIndex}
      aria-valuetext={data[selectedIndex]?.label}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) =>
        scrollToItem(selectedIndex + (nativeEvent.actionName === 'increment' ? 1 : -1))
      }
      {...(isWeb && keys)}
      style={{ height: height * (2 * neighbours + 1) }}
    >
      <View style={[styles.middle, { top: height * neighbours, height }]} />
      <ScrollView
        ref={list}
        tabIndex={-1}
        showsVerticalScrollIndicator={false}
        // In browsers, this makes the list snap to each row.
        pagingEnabled={isWeb}
        snapToInterval={height}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onLayout={() => list.current?.scrollTo({ y: selectedIndex * height, animated: false })}
        onScroll={({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
          chooseItem(Math.round(nativeEvent.contentOffset.y / height))
        }
      >
        {emptyRows}
        {data.map((row, index) => (
          <Pressable
            // A list may contain the same text twice.
            key={`${index}_${row.value}`}
            tabIndex={-1}
            onPress={() => scrollToItem(index)}
            style={[styles.row, { height }]}
          >
            <Text numberOfLines={2} style={[styles.label, index !== selectedIndex && styles.other]}>
              {row.label}
            </Text>
          </Pressable>
        ))}
        {emptyRows}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  middle: {
    position: 'absolute',
    left: 16,
    right: 16,
    borderRadius: 8,
    backgroundColor: palette.fill,
  },
  // Browsers scroll to the first or last row if the mouse selects text beyond the edge.
  row: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 24, userSelect: 'none' },
  label: { ...textStyles.bodyLarge, textAlign: 'center' },
  other: { color: palette.quietText },
});
