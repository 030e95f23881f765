import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, featureColors, textStyles } from '@/components/theme';
import top10NumberBottom from '../images/top10Underline.svg';

interface Props {
  text: string | number;
  color?: string;
  strokeColor?: string;
  strokeWidth?: number;
  style?: StyleProp<ViewStyle>;
  /** The number's position in the row, from 0. If it has two digits, the line below it is shifted. */
  index?: number;
}

/** A large number with an outline, made of copies behind it that are offset towards each corner. */
export function StrokeText(props: Props) {
  const {
    text,
    color = featureColors.tiles.rank,
    strokeColor = palette.card,
    strokeWidth = 2,
    style,
    index = 0,
  } = props;
  return (
    <View style={style}>
      {[-1, 1].flatMap((x) =>
        [-1, 1].map((y) => (
          <Text
            key={`${x}${y}`}
            style={[textStyles.rank, styles.edge, { left: x * strokeWidth, top: y * strokeWidth, color: strokeColor }]}
          >
            {text}
          </Text>
        )),
      )}
      <Text style={[textStyles.rank, { color }]}>{text}</Text>
      <Image source={top10NumberBottom} style={[styles.line, index >= 9 && styles.moved]} />
    </View>
  );
}

const styles = StyleSheet.create({
  edge: { position: 'absolute' },
  line: { position: 'absolute', bottom: -5, width: 28, height: 5 },
  moved: { left: 10 },
});
