import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette } from '@/components/theme';

interface Props {
  count: number;
  containerStyle?: StyleProp<ViewStyle>;
  blockStyle?: StyleProp<ViewStyle>;
  /** The style of each bar in a card. */
  itemsStyles: readonly StyleProp<ViewStyle>[];
}

/** Placeholder cards for content that is loading. */
export const SkeletonBlocks = ({ count, containerStyle, blockStyle, itemsStyles }: Props) => (
  <View aria-hidden style={containerStyle}>
    {Array.from({ length: count }, (_, card) => (
      <View key={card} style={blockStyle}>
        {itemsStyles.map((style, bar) => (
          <View key={bar} style={[styles.bar, style]} />
        ))}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({ bar: { backgroundColor: palette.fill } });
