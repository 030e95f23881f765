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
/** The number of rows above and below the selected one. */
const NEIGHBOURS = 2;
const KEYS: Partial<Record<string, (at: number, last: number) => number>> = {
  ArrowUp: (at) => at - 1,
  ArrowDown: (at) => at + 1,
  PageUp: (at) => at - 5,
  PageDown: (at) => at + 5,
  Home: () => 0,
  End: (_, last) => last,
};

/**
 * A wheel that selects the row in its middle. It can be turned by finger, mouse wheel and keys, and rows can be tapped.
 */
export function Wheel({ data, value, onValueChanged, accessibilityLabel }: Props) {
  const { fontScale } = useWindowDimensions();
  const height = Math.round(MIN_TOUCH_TARGET * Math.max(1, fontScale));
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const last = data.length - 1;
  const at = Math.max(
    0,
    data.findIndex((row) => row.value === value),
  );
  const choose = (index: number) => {
    const item = data[Math.min(last, Math.max(0, index))];
    if (item && item.value !== value) onValueChanged({ item });
  };
  const turnTo = (index: number) => {
    choose(index);
    list.current?.scrollTo({ y: Math.min(last, Math.max(0, index)) * height, animated: false });
  };
  const keys: object = {
    onKeyDown(event: KeyboardEvent) {
      const next = KEYS[event.key];
      if (!next) return;
      event.preventDefault();
      turnTo(next(at, last));
    },
  };
  const spare = Array.from({ length: NEIGHBOURS }, (_, row) => <View key={row} style={{ height }} />);
  return (
    <View
      accessible
      {...sliderRole}
      tabIndex={0}
      accessibilityLabel={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={last}
      aria-valuenow={at}
      aria-valuetext={data[at]?.label}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => turnTo(at + (nativeEvent.actionName === 'increment' ? 1 : -1))}
      {...(isWeb && keys)}
      style={{ height: height * (2 * NEIGHBOURS + 1) }}
    >
      <View style={[styles.middle, { top: height * NEIGHBOURS, height }]} />
      <ScrollView
        ref={list}
        tabIndex={-1}
        showsVerticalScrollIndicator={false}
        // In browsers, this makes the list snap to each row.
        pagingEnabled={isWeb}
        snapToInterval={height}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onLayout={() => list.current?.scrollTo({ y: at * height, animated: false })}
        onScroll={({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
          choose(Math.round(nativeEvent.contentOffset.y / height))
        }
      >
        {spare}
        {data.map((row, index) => (
          <Pressable
            // A list may contain the same text twice.
            key={`${index}_${row.value}`}
            tabIndex={-1}
            onPress={() => turnTo(index)}
            style={[styles.row, { height }]}
          >
            <Text numberOfLines={2} style={[styles.label, index !== at && styles.other]}>
              {row.label}
            </Text>
          </Pressable>
        ))}
        {spare}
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
  row: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 24 },
  label: { ...textStyles.bodyLarge, textAlign: 'center' },
  other: { color: palette.quietText },
});
