import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import { Image, type ImageProps } from './image';
import { imageRole } from './roles';

const STARS = [1, 2, 3, 4, 5];

interface Props {
  rating?: number | string;
  size?: number;
  /** Shows half stars. */
  useV3?: boolean;
  isHorizontal?: boolean;
  fromPDP?: boolean;
  starImage?: ImageProps['source'];
  grayStarImage?: ImageProps['source'];
  /** Tints the stars up to the rating. */
  tintColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** The partial star at the end of the rating: empty below a quarter, and full from three quarters on. */
function lastStar(rating: number) {
  const fraction = rating - Math.floor(rating);
  if (fraction < 0.25) return Images.starGrayV3;
  return fraction < 0.75 ? Images.starHalfV3 : Images.starV3;
}

export function Rating({
  rating: exactRating = 0,
  size = 12,
  useV3 = false,
  isHorizontal = false,
  fromPDP = false,
  starImage = Images.star,
  grayStarImage = Images.starGray,
  tintColor,
  style,
}: Props) {
  const rating = Number(exactRating) || 0;
  const [full, empty] = useV3 ? [Images.starV3, Images.starGrayV3] : [starImage, grayStarImage];
  const pictureOf = (star: number) => {
    if (star <= rating) return full;
    return useV3 && star === Math.floor(rating) + 1 ? lastStar(rating) : empty;
  };
  const gap = fromPDP ? 4 : Number(isHorizontal);
  return (
    <View {...imageRole} aria-label={I18n.t('rating.outOfFive', { n: rating })} style={[styles.row, style]}>
      {STARS.map((star) => (
        <Image
          {...testID(TestIds.commonButtonRatingStars)}
          key={star}
          source={pictureOf(star)}
          color={star <= rating ? tintColor : undefined}
          style={{ width: size, height: size, marginRight: useV3 ? gap : 5 }}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start' } });
