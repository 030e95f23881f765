/*
 * Shows the head of the product page: brand and name, wishlist heart, rating, price, flash-sale
 * quota and promotion tags. DetailSummary passes its props on to ProductDetailBase for the name
 * part, which can be drawn from the data of a product card. The rest waits until the product has
 * loaded, and the price also waits for the flash sale if the product mentions one. MoneyPrice then
 * picks the current and the replaced price by a fixed order of precedence.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View, type ViewProps } from 'react-native';
import { Image } from '@/components/kit/image';
import Money from '@/components/kit/Money';
import { RatingSalesPerPeriod } from '@/components/kit/RatingSalesPerPeriod';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { AddToModalForm, Heart } from '@/components/wishlist';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { PriceValue } from '@/services/cart/records';
import type { GoodsDetail } from '@/services/product/records';
import type { FlashSaleDetail } from '@/services/promotions/records';
import { stripBpPrefix } from '@/utils/cart/ids';
import { markDownPriceOf } from '@/utils/product/card';
import { TestIds, testID } from '@/utils/testIds';
import { isSaleRunning } from '../flashSale';
import removeBrTag from './cleanText';
import FlashSaleQuotaBar from './FlashSaleQuotaBar';

interface NameProps extends ViewProps {
  data: GoodsDetail;
  /** Whether the product is still loading. Meanwhile, `data` comes from the card that opened the page. */
  isPending?: boolean;
  /**
   * Called when the rating line is pressed. That line is rendered only while its feature flag is
   * on.
   */
  onPressRating?: () => void;
  /** The type of page, to return to after a login. */
  cameFrom?: string;
}

/**
 * Returns the press handler of the brand name. The hooks run on every render, and the check for a
 * brand code sits inside the handler, so a product without one simply ignores the press.
 */
function useBrandPage({ masterBrand }: GoodsDetail) {
  const isExpress = useIsExpress();
  const navigation = useAppNavigation();
  const brandCode = masterBrand?.code;
  return () => {
    if (!brandCode) return;
    // The express shop has its own brand page, which is opened with the code alone. The other page
    // is also given the name.
    if (isExpress) navigation.navigate('ExpressPromotionBrand', { brandCode });
    else navigation.navigate('PromotionBrand', { brandCode, name: masterBrand.name });
  };
}

/** Adds the product to one of the member's wishlists. */
function WishlistButton({ data, cameFrom }: Pick<NameProps, 'data' | 'cameFrom'>) {
  // The state lives here because two siblings share it: the heart receives only the setter, and
  // the form receives both the value and the setter.
  const [showModal, setShowModal] = useState(false);
  // The first code that is not null or undefined is used, so the default variant goes before the
  // item and the item before the product. The heart and the form get the same stripped code and so
  // refer to the same item.
  const itemCode = stripBpPrefix(data.deafultVariantCode ?? data.itemCode ?? data.code ?? '');
  return (
    <>
      <Heart itemCode={itemCode} data={data} cameFrom={cameFrom} setShowModal={setShowModal} style={styles.heart} />
      <AddToModalForm itemCode={itemCode} currentItem={data} showModal={showModal} setShowModal={setShowModal} />
    </>
  );
}

export function ProductDetailBase({ data, isPending, onPressRating, cameFrom, ...view }: NameProps) {
  // The rating line uses `code` when there is no `itemCode`. The wishlist button works out its own
  // code, which prefers the default variant.
  const { masterBrand, name, contentSizeUnit, itemCode = data.code, reviewAvgRating, averageRating } = data;
  const isExpress = useIsExpress();
  const onBrandNamePress = useBrandPage(data);
  // While loading, the brand is plain text without a link. In the rating line, a review average
  // that is missing, zero or not a number gives way to `averageRating`, and a sold quantity of 0
  // gives way to `zuduBestSellerQty`. The stars are switched off for a product without reviews.
  return (
    <View {...view}>
      <View style={styles.nameLine}>
        <Text role="heading" {...testID(TestIds.txtPdpProductFullName)} style={styles.name}>
          {!!masterBrand?.name && (
            <>
              <Text
                {...testID(TestIds.txtPdpProductBrand)}
                {...(!isPending && { role: 'link', onPress: onBrandNamePress })}
                style={[styles.bold, !isPending && styles.link]}
              >
                {masterBrand.name}
              </Text>{' '}
            </>
          )}
          <Text {...testID(TestIds.txtPdpProductName)} style={styles.bold}>
            {removeBrTag(name)}
          </Text>
          {!!contentSizeUnit && <Text {...testID(TestIds.txtPdpProductUnit)}>{` ${contentSizeUnit}`}</Text>}
        </Text>
        {!isExpress && <WishlistButton data={data} cameFrom={cameFrom} />}
      </View>
      {FeatureFlags.isEnablePricePromotionRevampDisplay() && (
        <RatingSalesPerPeriod
          mode="horizontal"
          comeFrom="ProductDetail"
          showReviews
          showRating={Boolean(data.numberOfReviews)}
          size={12}
          averageRating={Number(reviewAvgRating) || averageRating}
          sellQuantity={data.sellQuantity || data.zuduBestSellerQty}
          numberOfReviews={data.numberOfReviews}
          itemCode={itemCode}
          onPress={onPressRating}
        />
      )}
    </View>
  );
}

interface Prices {
  memberPrice?: PriceValue;
  promoPrice?: PriceValue;
  retailPrice?: PriceValue;
  flashSalePrice?: PriceValue;
  /**
   * Must be true for `flashSalePrice` to count. A price passed without it is ignored.
   */
  activeFlashSale?: boolean;
}

/** The current price, and the one that it replaces. */
export function MoneyPrice({ memberPrice, promoPrice, retailPrice, flashSalePrice, activeFlashSale }: Prices) {
  // Dropping the price of a sale that is not running lets the usual prices move up. A retail price
  // of 10 with an ended sale at 5 shows 10.
  const salePrice = activeFlashSale ? flashSalePrice : undefined;
  // The order of the list decides, and the amounts are not compared. With flash 5, member 7,
  // mark-down 8 and retail 10, the result is 5 replacing 7; without the sale it is 7 replacing 8.
  // Missing prices are filtered out first, so a lone price has no old price beside it.
  const [price, oldPrice] = [salePrice, memberPrice, promoPrice, retailPrice].filter(Boolean);
  if (!price) return null;
  // These comparisons are by object identity, so equal amounts in different objects are not
  // confused. A member price that wins has no label, as its pill marks it already.
  const label =
    (price === salePrice && 'goodsDetail.specialPrice') || (price === promoPrice && 'goodsDetail.discountPrice');
  // The pill depends on whether the product has a member price, not on whether that price won.
  // During a sale at 5 with a member price of 7, the pill contains 5.
  return (
    <View style={styles.prices}>
      {label && (
        <Text {...testID(TestIds.txtDiscountPriceLabel)} style={styles.label}>
          {I18n.t(label)}
        </Text>
      )}
      <View style={styles.priceLine}>
        {memberPrice ? (
          <View {...testID(TestIds.viewPdpMemberPrice)} style={styles.pill}>
            <Image source={Images.memberPriceIcon} style={styles.member} />
            <Money value={price} style={styles.memberPrice} />
          </View>
        ) : (
          <Money value={price} style={styles.price} />
        )}
        <Money value={oldPrice} outdated style={styles.oldPrice} />
      </View>
    </View>
  );
}

export const PromotionTag = ({ data = '' }: { data?: string }) => <Text style={styles.tag}>{data}</Text>;

interface Props extends NameProps {
  /**
   * Undefined while it is not known whether there is a sale. Pass an empty object for no sale, or
   * a product with a `flashSalePrice` keeps showing the blank space instead of its price.
   */
  flashSaleDetail?: FlashSaleDetail;
}

/** The name, price and tags of the product. */
export default function DetailSummary({ flashSaleDetail, ...props }: Props) {
  const { data, isPending } = props;
  // Controls both the sale price and the quota bar, so the two appear and disappear together.
  const isOnSale = isSaleRunning(flashSaleDetail);
  // A flash sale may replace the price, so the price waits for it.
  const isAwaited = !flashSaleDetail && Boolean(data.flashSalePrice);
  // The tags are plain strings without an ID, so their keys use the index, which keeps repeated
  // tags apart.
  const { igcPromotionTag: tags = [] } = data;
  // Everything below the name is left out while loading, even if the card's data already has a
  // price or tags. Once loaded, an awaited price is replaced by an empty block of fixed height,
  // which holds its place in the layout.
  return (
    <View {...testID(TestIds.txtPdpProductFullView)} style={styles.summary}>
      <ProductDetailBase {...props} />
      {!isPending && (
        <>
          {isAwaited ? (
            <View style={styles.awaited} />
          ) : (
            <MoneyPrice
              memberPrice={data.zuduMarkDownMemPrice}
              promoPrice={markDownPriceOf(data)}
              retailPrice={data.zuduPrice}
              flashSalePrice={flashSaleDetail?.flashSalePriceData}
              activeFlashSale={isOnSale}
            />
          )}
          {isOnSale && (
            <FlashSaleQuotaBar
              remainingQuota={flashSaleDetail?.remainingQuota}
              totalQuota={flashSaleDetail?.totalQuota}
            />
          )}
          {tags.length > 0 && (
            <ScrollView
              horizontal
              showsHorizontalScrollIndicator={false}
              {...testID(TestIds.viewPdpPromotionTag)}
              contentContainerStyle={styles.tags}
            >
              {tags.map((tag, index) => (
                <PromotionTag key={`PromotionTagList-${index}`} data={tag} />
              ))}
            </ScrollView>
          )}
        </>
      )}
    </View>
  );
}

/**
 * `flexShrink` and `minWidth: 0` on the name let a long one wrap instead of pushing the heart out
 * of the row.
 */
const styles = StyleSheet.create({
  summary: { paddingHorizontal: 15, paddingVertical: 12 },
  nameLine: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  name: { ...textStyles.productName, flexShrink: 1, minWidth: 0 },
  heart: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  bold: font('Roboto-Bold'),
  link: { textDecorationLine: 'underline' },
  awaited: { height: 117 },
  prices: { marginTop: 8 },
  label: { ...textStyles.subheading, ...font('Roboto-Bold'), color: palette.sale },
  priceLine: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 3,
    paddingLeft: 6,
    paddingRight: 12,
    borderRadius: 20,
    backgroundColor: featureColors.memberPrice,
  },
  member: { width: 22, height: 22 },
  memberPrice: textStyles.total,
  price: { ...textStyles.figure, color: palette.sale },
  oldPrice: { ...textStyles.bodyLarge, color: palette.quietText },
  tags: { gap: 8, paddingTop: 10 },
  tag: {
    ...textStyles.brightTag,
    paddingVertical: 1,
    paddingHorizontal: 7,
    borderRadius: 7.5,
    color: palette.onDark,
    backgroundColor: featureColors.product.promotionTag,
    overflow: 'hidden',
  },
});
