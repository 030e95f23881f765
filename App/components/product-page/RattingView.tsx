import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image, type ImageProps } from '@/components/kit/image';
import { imageRole } from '@/components/kit/roles';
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
  /** Called with the chosen rating. Without it, the stars are read-only. */
  callback?: (score: number) => void;
  /** The product's name, for a page on which several can be rated. */
  name?: string;
  /** Test ID of each star that can be chosen. */
  starID?: string;
  style?: StyleProp<ViewStyle>;
}

/** A rating in whole stars. With a `callback`, the shopper can choose it. */
export function RattingView({ config = {}, callback, name, starID, style }: Props) {
  const { totalScore = 5, currentScore = 5, selectIcon = Images.star, unselectIcon = Images.starGray } = config;
  const { widthSize = callback ? 24 : 16, heightSize = widthSize } = config;
  const size = { width: widthSize, height: heightSize };
  const stars = Array.from({ length: totalScore }, (_, index) => index + 1);
  const renderStar = (star: number) => <Image source={star <= currentScore ? selectIcon : unselectIcon} style={size} />;
  if (!callback)
    return (
      <View {...imageRole} aria-label={I18n.t('rating.outOfFive', { n: currentScore })} style={[styles.row, style]}>
        {stars.map((star) => (
          <View key={star}>{renderStar(star)}</View>
        ))}
      </View>
    );
  return (
    // Aligns the first star with the texts around it.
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
          {renderStar(star)}
        </Touchable>
      ))}
    </View>
  );
}

/** Five of them fit beside a product's image. On the narrowest phones they shrink. */
const CELL = 40;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 5 },
  choice: { flexDirection: 'row' },
  // Overlapping touch targets would select a neighbouring star.
  star: { alignItems: 'center', justifyContent: 'center', flexShrink: 1, width: CELL, height: MIN_TOUCH_TARGET },
});
