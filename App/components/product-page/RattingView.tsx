import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image, type ImageProps } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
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
  /** What tests call each star that can be chosen. */
  starID?: string;
  style?: StyleProp<ViewStyle>;
}

/** Whole stars, of which the shopper may choose some. */
export function RattingView({ config = {}, callback, starID, style }: Props) {
  const { totalScore = 5, currentScore = 5, selectIcon = Images.star, unselectIcon = Images.starGray } = config;
  const { widthSize = 16, heightSize = 16 } = config;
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
    <View role="radiogroup" style={[styles.row, style]}>
      {stars.map((star) => (
        <Touchable
          key={star}
          {...testID(starID)}
          role="radio"
          aria-checked={star === currentScore}
          accessibilityLabel={I18n.t('goodsDetail.starsOf', { n: star })}
          pressedOpacity={1}
          drawn={heightSize}
          onPress={() => callback(star)}
        >
          {picture(star)}
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 5 } });
