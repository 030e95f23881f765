import { memo, type ComponentType } from 'react';
import { StyleSheet, Text, View, type ImageStyle, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import type { ItemListRef, VantroParams } from '@/analytics/events/records';
import type { Recommendation } from '@/analytics/recommendation/records';
import { palette, featureColors, textStyles } from '@/components/theme';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import { getProductImgBottomTagText } from '@/utils/product/card';
import { ImageBackground } from './image';

/** Props that are passed on to the product card unchanged. */
interface Passed {
  componentId?: string;
  specialOffer?: boolean;
  imageStyle?: StyleProp<ImageStyle>;
  outOfStockStyle?: StyleProp<ViewStyle>;
  itemListData?: ItemListRef;
  showHeart?: boolean;
  setItemCode?: (code: string) => void;
  setShowModal?: (isShown: boolean) => void;
  fromPromo?: unknown;
  nexoReferrerData?: Recommendation;
  hideSoldLabel?: boolean;
  showsSeveralOffers?: boolean;
  hideDeliveryMethodTag?: boolean;
  hideCcsDeliveryMethodTags?: boolean;
  vantroParams?: VantroParams;
}

interface Props extends Passed {
  data?: Product;
  /** The position in the module. */
  index?: number;
  /** Whether the module ranks its products. */
  rank?: unknown;
  comefrom?: string;
  stretchHeight?: boolean;
  containerStyle?: ViewStyle;
  productListStyle?: StyleProp<ViewStyle>;
  isHideMark?: boolean;
}

export interface PromotedCardProps extends Passed {
  data: Product;
  index?: number;
  comeFrom?: string;
  isComeFromPdp: boolean;
  isComeFromSellerCenter: boolean;
  isHomepagePLP: boolean;
  isHideMark: boolean;
  containerStyle: ViewStyle;
  outerContainerStyle?: ViewStyle;
  nameStyle: TextStyle;
  productListStyle?: StyleProp<ViewStyle>;
}

const MEDALS = [Images.topOneIcon, Images.topTwoIcon, Images.topThreeIcon, Images.topNextIcon];

function RankBadge({ index, componentId }: { index: number; componentId?: string }) {
  const medal = MEDALS[index];
  return (
    <View style={[styles.badge, componentId === 'haggleModule' && styles.lower]}>
      <ImageBackground source={medal ?? Images.top5to10Icon} style={{ ...styles.medal, height: medal ? 22 : 28 }}>
        <Text style={[styles.place, !medal && styles.plainPlace]}>{index + 1}</Text>
      </ImageBackground>
    </View>
  );
}

/**
 * Everything that a module can visibly change on a card, and an advertisement's click tracking URL. Callbacks and list
 * attribution are new on every render, so they are left out.
 */
const visibleValues = ({ data, ...props }: Props) => [
  data?.code,
  data?.name,
  data?.zuduPrice?.value,
  data?.zuduMarkDownPrice?.value,
  data?.zuduMarkDownMemPrice?.value,
  data?.flashSalePrice?.flashSalePriceData?.value,
  data?.flashSalePrice?.remainingQuota,
  data && getProductImgBottomTagText(data),
  data?.cm,
  data?.zuduSupportedDeliveryMethod,
  data?.zuduSupportedDeliveryMethods,
  data?.zuduSameDayDelivery,
  data?.stock?.stockLevelStatus,
  props.index,
  props.specialOffer,
  props.rank,
  props.isHideMark,
  props.componentId,
  props.stretchHeight,
  props.showsSeveralOffers,
  props.hideCcsDeliveryMethodTags,
  props.containerStyle?.width,
];
const looksSame = (before: Props, after: Props) => {
  const nextValues = visibleValues(after);
  return visibleValues(before).every((value, index) => Object.is(value, nextValues[index]));
};

/** The product card for modules outside the product grid, based on the shop's own card. */
export const createPromotionGoodsCard = (GoodsCard: ComponentType<PromotedCardProps>) =>
  memo(function PromotionGoodsCard({
    data = {},
    index = 0,
    rank,
    comefrom,
    stretchHeight = false,
    containerStyle,
    productListStyle,
    isHideMark = false,
    ...passed
  }: Props) {
    const { componentId, specialOffer = false } = passed;
    const isComeFromSellerCenter = comefrom === 'sellerCenter';
    const ranked = componentId === 'activityModule' ? 3 : 20;
    const stretched = stretchHeight ? styles.stretched : undefined;
    return (
      <View style={stretched}>
        <GoodsCard
          {...passed}
          data={data}
          index={index}
          comeFrom={comefrom}
          isComeFromPdp={comefrom === 'pdpPromotionGoodsCard'}
          isComeFromSellerCenter={isComeFromSellerCenter}
          isHomepagePLP
          isHideMark={Boolean(rank) || isHideMark}
          containerStyle={{ ...containerStyle, ...stretched, ...(specialOffer && styles.highlighted) }}
          outerContainerStyle={stretched}
          nameStyle={styles.name}
          productListStyle={isComeFromSellerCenter ? productListStyle : undefined}
        />
        {Boolean(rank) && index < ranked && <RankBadge index={index} componentId={componentId} />}
      </View>
    );
  }, looksSame);

const styles = StyleSheet.create({
  stretched: { flexGrow: 1 },
  highlighted: { borderColor: palette.accent },
  name: { marginBottom: 2 },
  badge: { position: 'absolute', top: 0, left: 9, pointerEvents: 'none' },
  lower: { top: 30 },
  medal: { width: 30, alignItems: 'center', justifyContent: 'center' },
  place: { ...textStyles.tag, color: palette.onDark },
  plainPlace: { marginBottom: 5, color: featureColors.black },
});
