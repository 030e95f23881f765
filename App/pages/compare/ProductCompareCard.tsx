import type { ComponentProps, ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Rating } from '@/components/kit/Rating';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles, whiteAlpha } from '@/components/theme';
import { I18n, type TextKey } from '@/i18n';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { stripBpPrefix } from '@/utils/cart/ids';
import { isCC } from '@/utils/cart/modes';
import { getProductName } from '@/utils/cart/products';
import { formatAmount, formatPrice } from '@/utils/money';
import { flashSalePriceOf, markDownPriceOf } from '@/utils/product/card';
import { checkIsOutOfStock } from '@/utils/product/stock';
import { TestIds, testID } from '@/utils/testIds';
import { CompareStepper } from './CompareStepper';

type Style = ComponentProps<typeof Animated.View>['style'];
interface Props {
  product: Product;
  /** The product whose page the shopper came from. */
  isCurrent?: boolean;
  currentProductReviewData?: readonly unknown[];
  /** Keeps the names in view while the table is scrolled sideways. */
  pinned?: Style;
}

const nameOf = (product: Product) => [product.masterBrand?.name, getProductName(product)].filter(Boolean).join(' ');

function Offer({ product }: { product: Product }) {
  const [{ totalDiscountedPrice: price, quantity } = {}] = product.zuduFirstMultiBuyDatas ?? [];
  const isOut = checkIsOutOfStock(product);
  const offer = price?.value && quantity ? `${formatAmount(price.value)} / ${quantity}` : product.promotionFirstTag;
  const text = isOut ? I18n.t('goodsCard.outOfStock') : offer;
  return (
    <View style={styles.offer}>
      {!!text && (
        <Text numberOfLines={1} style={[styles.tag, isOut && styles.gone]}>
          {text}
        </Text>
      )}
    </View>
  );
}

const renderAddToCartBtn = (product: Product) => (
  <View style={styles.foot}>
    <Offer product={product} />
    <CompareStepper data={product} />
  </View>
);

function Price({ product }: { product: Product }) {
  const isCollected = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  const { zuduMarkDownMemPrice, zuduPrice } = product;
  const currentPrice = [flashSalePriceOf(product, isCollected), zuduMarkDownMemPrice, markDownPriceOf(product)].find(
    (price) => price?.value,
  );
  return (
    <View style={[styles.cell, styles.centred, styles.price]}>
      <View style={styles.line}>
        {!!currentPrice && currentPrice === zuduMarkDownMemPrice && (
          <Image source={Images.cashleafPriceIcon} style={styles.member} />
        )}
        <Text style={styles.amount}>{formatPrice(currentPrice ?? zuduPrice)}</Text>
      </View>
      {!!currentPrice && (
        <Text role="img" aria-label={I18n.t('goodsCard.oldPrice', { n: formatPrice(zuduPrice) })} style={styles.before}>
          {formatPrice(zuduPrice)}
        </Text>
      )}
    </View>
  );
}

const renderProductReview = ({ averageRating }: Product, reviews: number) => (
  <View style={[styles.cell, styles.centred, styles.review]}>
    <Rating rating={averageRating} size={15} starImage={Images.orangeStar} grayStarImage={Images.recommendGrayStar} />
    <Text style={styles.small}>{I18n.t('pdp.ComparePageNumberOfReview').replace('{R1}', String(reviews))}</Text>
  </View>
);

const ColumnHeader = ({ text, style }: { text: TextKey; style: Style }) => (
  <Animated.View style={style}>
    <Text role="columnheader" style={styles.head}>
      {I18n.t(text)}
    </Text>
  </Animated.View>
);

type FrameProps = Pick<Props, 'pinned'> & { isCurrent: boolean; children: ReactNode };
const Frame = ({ isCurrent, pinned, children }: FrameProps) =>
  isCurrent ? (
    <ShadowCard elevation={8} cornerRadius={0} style={styles.current}>
      <View style={styles.heads}>
        <ColumnHeader text="pdp.ComparePageItems" style={[styles.item, pinned]} />
        <ColumnHeader text="pdp.ComparePagePrice" style={styles.price} />
        <ColumnHeader text="pdp.ComparePageReview" style={styles.review} />
      </View>
      {children}
    </ShadowCard>
  ) : (
    <View style={styles.other}>{children}</View>
  );

/** One product of the comparison. A tap opens it. */
export function ProductCompareCard({ product, isCurrent = false, currentProductReviewData = [], pinned }: Props) {
  const navigation = useAppNavigation();
  const itemCode = stripBpPrefix(product.code ?? '');
  const uri = goodCardSize(product.images?.[0]?.url);
  const reviews = isCurrent ? currentProductReviewData.length : (product.productNumberOfReview ?? 0);
  const isOut = checkIsOutOfStock(product);
  const onCardPress = () => navigation.singlePush('ProductDetail', { itemCode, baseProductData: product });
  const id = `btnProductdetailProductcomparecardTouchableOpacity${isCurrent ? 1 : 2}` as const;
  return (
    <Frame isCurrent={isCurrent} pinned={pinned}>
      <View style={styles.row}>
        <Pressable
          {...testID(TestIds[id])}
          role="link"
          accessibilityLabel={nameOf(product)}
          onPress={onCardPress}
          style={({ pressed }) => [styles.link, pressed && styles.pressed]}
        />
        {/* Browsers support "box-none" only as a prop here: in the style of an animated view it has no effect. */}
        <Animated.View pointerEvents="box-none" style={[styles.cell, styles.item, pinned]}>
          <View aria-hidden style={styles.face}>
            <View>
              <Image
                source={uri ? { uri } : Images.unavailableProductImageEN}
                resizeMode="contain"
                style={styles.picture}
              />
              {isCurrent && isOut && <View style={styles.veil} />}
            </View>
            <View style={styles.texts}>
              {isCurrent && (
                <Text style={styles.mark}>{I18n.t('pdp.DetailLevelThreeProductRecommendationCurrent')}</Text>
              )}
              <Text numberOfLines={2} style={styles.name}>
                {nameOf(product)}
              </Text>
              <Text style={styles.small}>{product.contentSizeUnit}</Text>
            </View>
          </View>
          {renderAddToCartBtn(product)}
        </Animated.View>
        <Price product={product} />
        {renderProductReview(product, reviews)}
      </View>
    </Frame>
  );
}

// The item column is narrow enough to leave room for another column on the narrowest phones.
const WIDTHS = { item: 228, price: 110, review: 130 };
/** In a narrower window the table scrolls sideways. */
export const TABLE_WIDTH = WIDTHS.item + WIDTHS.price + WIDTHS.review;

const styles = StyleSheet.create({
  current: { borderWidth: 2, borderColor: palette.brand },
  // Lines up with the columns inside the other one's border.
  other: { paddingHorizontal: 2, backgroundColor: palette.card },
  heads: { flexDirection: 'row', borderBottomWidth: 1, borderColor: palette.line },
  head: { ...textStyles.label, paddingVertical: 8, textAlign: 'center', backgroundColor: palette.brandTint },
  row: { flexDirection: 'row', minHeight: 132 },
  link: { position: 'absolute', inset: 0, outlineOffset: -2 },
  pressed: { backgroundColor: palette.page },
  cell: { justifyContent: 'center', padding: 10 },
  centred: { alignItems: 'center', pointerEvents: 'none' },
  item: { zIndex: 1, flexGrow: 2, width: WIDTHS.item },
  price: { flexGrow: 1, width: WIDTHS.price, borderLeftWidth: 1, borderColor: palette.line },
  review: { flexGrow: 1, width: WIDTHS.review, gap: 6, borderLeftWidth: 1, borderColor: palette.line },
  face: { flexDirection: 'row', gap: 10, pointerEvents: 'none' },
  picture: { width: 72, height: 72, borderRadius: 8 },
  veil: { position: 'absolute', inset: 0, backgroundColor: whiteAlpha(0.4) },
  texts: { flex: 1, gap: 3 },
  mark: {
    ...textStyles.tag,
    alignSelf: 'flex-start',
    paddingHorizontal: 6,
    borderRadius: 4,
    color: palette.onDark,
    backgroundColor: palette.brand,
  },
  name: { ...textStyles.body, lineHeight: 18 },
  small: textStyles.caption,
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 34,
    marginTop: 6,
    pointerEvents: 'box-none',
  },
  // Taps pass through to the link behind.
  offer: { maxWidth: '70%', pointerEvents: 'none' },
  tag: {
    ...textStyles.tag,
    paddingHorizontal: 6,
    lineHeight: 20,
    borderRadius: 4,
    color: palette.onDark,
    backgroundColor: palette.offer,
  },
  gone: { color: palette.text, backgroundColor: palette.line },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  member: { width: 16, height: 16 },
  amount: { ...textStyles.heading, color: palette.price },
  before: { ...textStyles.caption, textDecorationLine: 'line-through' },
});
