/*
 * Puts a card of the page's product beside a row of similar ones, so that the shopper can compare
 * them, and renders nothing when there are no similar ones. The current card and the row get the
 * same analytics list and the same setting for offers, so they are reported and drawn alike. The
 * link in the section's head opens the comparison page with the products shown here.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { GoodsCard } from '@/components/product/GoodsCard';
import { ProductCardRow } from '@/components/product/row/ProductRow';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ProductReview } from '@/services/product/pageRecords';
import type { GoodsDetail, Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { Section } from '../Section';
import { STRIP_CARD_SIZE, useListAnalytics } from './ProductStrip';

interface Props {
  products: readonly Product[];
  /** The product of the page, and its reviews. */
  pdpData: GoodsDetail;
  /**
   * Not shown here, only handed on to the comparison page.
   */
  pdpReviewData?: readonly ProductReview[];
}

const MAX_PRODUCTS = 6;

/** The product beside similar ones. */
export default function DetailLevelThreeProductRecommendation({ products, pdpData, pdpReviewData }: Props) {
  const navigation = useAppNavigation();
  const itemListData = useListAnalytics('pdpSimilarProduct');
  // Comparing with `true` turns a missing configuration, at whichever level it is missing, into
  // false.
  const showsSeveralOffers = useSelector(
    ({ base }: RootState) => base.buConfig?.PLP?.ENABLE_DISPLAY_MULTI_PROMOTION_TAG === true,
  );
  // `slice` takes a shorter list whole and leaves the caller's array unchanged.
  const otherProducts = products.slice(0, MAX_PRODUCTS);
  // This return has to stay below the hooks, which must run in the same order in each render.
  if (!otherProducts.length) return null;
  // The page's product goes first, followed by the capped list, so the comparison page receives at
  // most 1 + 6 = 7 products. The reviews belong to that first product.
  const compareProducts = () =>
    navigation.singlePush('ProductCompareList', {
      productData: [pdpData, ...otherProducts],
      currentProductReviewData: pdpReviewData,
    });
  return (
    <Section
      title={I18n.t('pdp.DetailLevelThreeProductRecommendationTitle')}
      accessory={
        <Touchable
          {...testID(TestIds.btnProductdetailDetaillevelthreeproductrecommendationPressable1)}
          role="link"
          visibleSize={20}
          onPress={compareProducts}
        >
          <Text style={styles.link}>{I18n.t('pdp.DetailLevelThreeProductRecommendationViewAll')}</Text>
        </Touchable>
      }
    >
      <View style={styles.row}>
        <View>
          <GoodsCard
            data={pdpData}
            isCurrent
            isHomepagePLP
            isHideMark
            showsSeveralOffers={showsSeveralOffers}
            itemListData={itemListData}
            imageStyle={styles.picture}
            containerStyle={styles.current}
          />
          <Text style={styles.tag}>{I18n.t('pdp.DetailLevelThreeProductRecommendationCurrent')}</Text>
        </View>
        <View style={styles.others}>
          <ProductCardRow
            products={otherProducts}
            card={STRIP_CARD_SIZE}
            showsSeveralOffers={showsSeveralOffers}
            itemListData={itemListData}
            inset={0}
            before={1}
            cardID={TestIds.btnProductdetailDetailproductrecommendationitemTouchableOpacity1}
          />
        </View>
      </View>
    </Section>
  );
}

/**
 * The negative margin lets the row run 15 past its parent on the right. The current card takes its
 * width and minimum height from `STRIP_CARD_SIZE`, like the cards beside it, and `others` takes
 * the width that is left. The label lies over the card's top left corner: its radius of 11 is the
 * card's 12 less the border of 1, so change the three together.
 */
const styles = StyleSheet.create({
  link: textStyles.link,
  row: { flexDirection: 'row', gap: 8, marginRight: -15 },
  current: {
    flexGrow: 1,
    width: STRIP_CARD_SIZE.width,
    minHeight: STRIP_CARD_SIZE.minHeight,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  picture: { width: STRIP_CARD_SIZE.imageSize, height: STRIP_CARD_SIZE.imageSize },
  tag: {
    ...textStyles.tag,
    position: 'absolute',
    top: 0,
    left: 0,
    paddingVertical: 3,
    paddingHorizontal: 10,
    borderTopLeftRadius: 11,
    borderBottomRightRadius: 11,
    color: palette.onDark,
    backgroundColor: palette.brand,
  },
  others: { flex: 1, minWidth: 0 },
});
