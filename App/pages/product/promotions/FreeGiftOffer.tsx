import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ProductImage } from '@/components/kit/image';
import { MoneyPrice } from '@/components/kit/MoneyPrice';
import { RatingSalesPerPeriod } from '@/components/kit/RatingSalesPerPeriod';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { ratingOf, usePricesOf } from '@/components/product/productCardLabel';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { Product, ProductPromotion } from '@/services/product/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { getHybrisImageUrl } from '@/utils/product/images';
import { getFullProductName } from '@/utils/product/names';
import { TestIds, testID } from '@/utils/testIds';
import { Section } from '../Section';

interface Props {
  /** Promotions with a free gift. Only the first one is shown. */
  productList?: readonly ProductPromotion[];
}

function Gift({ gift, open }: { gift: Product; open: () => void }) {
  const pricesOf = usePricesOf();
  const { contentSizeUnit } = gift;
  return (
    <View style={styles.card}>
      <Pressable
        role="link"
        accessibilityLabel={getFullProductName(gift)}
        onPress={open}
        style={({ pressed }) => [styles.cover, pressed && styles.pressed]}
      />
      <View style={styles.untouched}>
        <ProductImage uri={goodCardSize(getHybrisImageUrl(gift.images)[0]?.url)} style={styles.picture} />
        <Text style={styles.badge}>{I18n.t('freeGift')}</Text>
      </View>
      <View style={styles.details}>
        <View style={styles.untouched}>
          <Text {...testID(TestIds.txtPdpProductNamePromotion)} numberOfLines={2} style={styles.name}>
            {getFullProductName(gift)}
          </Text>
          {!!contentSizeUnit && <Text style={styles.small}>{contentSizeUnit}</Text>}
        </View>
        <RatingSalesPerPeriod
          comeFrom="ProductDetail"
          itemCode={gift.code}
          goodsDetail={gift}
          size={12}
          showReviews
          showRating
          averageRating={ratingOf(gift)}
          sellQuantity={gift.sellQuantity || gift.zuduBestSellerQty}
          numberOfReviews={gift.numberOfReviews}
        />
        <View style={styles.untouched}>
          <MoneyPrice {...pricesOf({ data: gift })} horizontal />
        </View>
      </View>
    </View>
  );
}

/** The free gift that comes with the product. */
export default function FreeGiftOffer({ productList = [] }: Props) {
  const isExpress = useIsExpress();
  const navigation = useAppNavigation();
  const [promotion] = productList;
  const gift = promotion?.zuduGiftProduct;
  if (!promotion || !gift) return null;
  const { promotionCode, promotionDescription: title, promotionLongDescription: text } = promotion;
  const isTitled =
    !isExpress &&
    FeatureFlags.isEnablePricePromotionRevampPromotionTag() &&
    FeatureFlags.isEnablePricePromotionRevampDisplay();
  const openGift = () => gift.code && navigation.singlePush('ProductDetail', { itemCode: gift.code });
  const openPromotion = () => {
    // Without a code there is no list to open.
    if (!promotionCode) return;
    const code = String(promotionCode);
    if (isExpress)
      navigation.singlePush('ExpressProductListScreen', {
        promotionData: { promoCode: code, promotionDescription: text },
        level: 2,
      });
    else
      navigation.singlePush('ProductListing', {
        categoryCode: code,
        filterType: 'promoType',
        promotionData: text,
        promotionTitle: title,
        comeFrom: 'ProductDetail',
      });
  };
  return (
    <Section
      title={I18n.t('goodsDetail.freeGiftOffer')}
      titleID={TestIds.txtPdpFreeGiftOffer}
      {...testID(TestIds.viewFreeGift)}
    >
      {isTitled && !!title && (
        <Touchable role="link" visibleSize={20} onPress={openGift}>
          <Text style={styles.title}>{title}</Text>
        </Touchable>
      )}
      <Gift gift={gift} open={openGift} />
      {!!text && <Text style={styles.text}>{text}</Text>}
      <Touchable
        {...testID(TestIds.btnFreeGiftDetail)}
        role="link"
        visibleSize={20}
        onPress={openPromotion}
        style={styles.more}
      >
        <Text style={styles.link}>{I18n.t('goodsDetail.details')}</Text>
      </Touchable>
    </Section>
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.label, color: palette.offer },
  card: { flexDirection: 'row', gap: 12, padding: 10, borderRadius: 12, backgroundColor: palette.card },
  cover: { position: 'absolute', inset: 0, borderRadius: 12, outlineOffset: -2 },
  pressed: { backgroundColor: palette.page },
  untouched: { pointerEvents: 'none' },
  picture: { width: 96, height: 96 },
  badge: {
    ...textStyles.tag,
    position: 'absolute',
    bottom: 0,
    left: 0,
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 10,
    color: palette.onDark,
    backgroundColor: palette.offer,
  },
  details: { flex: 1, minWidth: 0, gap: 2, pointerEvents: 'box-none' },
  name: textStyles.body,
  small: textStyles.caption,
  text: textStyles.body,
  more: { alignSelf: 'flex-end' },
  link: textStyles.link,
});
