import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image, type ImageProps } from '@/components/kit/image';
import { MIN_TOUCH_TARGET, Touchable } from '@/components/kit/Touchable';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { testID } from '@/utils/testIds';

interface Props {
  config?: {
    totalScore?: number;
    currentScore?: number;
    selectIcon?: ImageProps['source'];
    unselectIcon?: ImageProps['source'];
    widthSize?: number;
    heightSize?: number;
  };
  /** Without it the stars only tell. */
  callback?: (score: number) => void;
  /** The product, where several can be rated. */
  name?: string;
  /** What tests call each star that can be chosen. */
  starID?: string;
  style?: StyleProp<ViewStyle>;
}

/** Whole stars, of which the shopper may choose some. */
export function RattingView({ config = {}, callback, name, starID, style }: Props) {
  const { totalScore = 5, currentScore = 5, selectIcon = Images.star, unselectIcon = Images.starGray } = config;
  const { widthSize = callback ? 24 : 16, heightSize = widthSize } = config;
  const size = { width: widthSize, height: heightSize };
  const stars = Array.from({ length: totalScore }, (_, at) => at + 1);
  const picture = (star: number) => <Image source={star <= currentScore ? selectIcon : unselectIcon} style={size} />;
  if (!callback)
    return (
      <View role="img" aria-label={I18n.t('rating.outOfFive', { n: currentScore })} style={[styles.row, style]}>
        {stars.map((star) => (
          <View key={star}>{picture(star)}</View>
        ))}
      </View>
    );
  return (
    // The first star is in line with the texts around it.
    <View role="radiogroup" style={[styles.choice, { marginLeft: Math.min(0, (widthSize - CELL) / 2) }, style]}>
      {stars.map((star) => (
        <Touchable
          key={star}
          {...testID(starID)}
          role="radio"
          aria-checked={star === currentScore}
          accessibilityLabel={[I18n.t(star === 1 ? 'goodsDetail.oneStar' : 'goodsDetail.starsOf', { n: star }), name]
            .filter(Boolean)
            .join(', ')}
          pressedOpacity={1}
          onPress={() => callback(star)}
          style={styles.star}
        >
          {picture(star)}
        </Touchable>
      ))}
    </View>
  );
}

/** Five of them are beside a product's picture; on the narrowest phones they draw closer together. */
const CELL = 40;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 5 },
  choice: { flexDirection: 'row' },
  // Targets that reached over their neighbours would choose those.
  star: { alignItems: 'center', justifyContent: 'center', flexShrink: 1, width: CELL, height: MIN_TOUCH_TARGET },
});
