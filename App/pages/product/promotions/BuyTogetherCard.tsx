import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { withOnAddToCart, type AddToCartProps } from '@/components/cart/withOnAddToCart';
import { Image, ProductImage } from '@/components/kit/image';
import Money from '@/components/kit/Money';
import { MoneyPrice } from '@/components/kit/MoneyPrice';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { usePricesOf } from '@/components/product/productCardLabel';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { BoughtTogether } from '@/services/product/pageRecords';
import type { AddToCartParams } from '@/store/cart/adding/addRequest';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { getHybrisImageUrl } from '@/utils/product/images';
import { getFullProductName } from '@/utils/product/names';
import { TestIds, testID } from '@/utils/testIds';
import { addQuantityToCart } from '../footer/adding';
import { MultiBuySaved } from './MultiBuySaved';

interface Props {
  data: BoughtTogether;
  /** The image of the product that the offer belongs to. */
  goodsImg?: string;
}

/** Wide enough for two images and a name, but narrow enough to show the edge of the next card on a phone. */
const CARD_WIDTH = 330;

function Card({ data, goodsImg, onAddToCart }: Props & AddToCartProps) {
  const { redemptionProduct: otherProduct = {}, salesPrice, price } = data;
  const pricesOf = usePricesOf();
  const name = getFullProductName(otherProduct);
  const savedAmount = (price ?? 0) - (salesPrice ?? price ?? 0);
  const [isAdding, setAdding] = useState(false);
  const onFinish = () => setAdding(false);
  const addToCart = (request: AddToCartParams) => onAddToCart({ ...request, onFinish });
  const addOther = () => setAdding(addQuantityToCart({ data: otherProduct, searchType: '' }, 1, addToCart));
  return (
    <ShadowCard elevation={4} opacity={0.1} style={styles.card}>
      <View style={styles.products}>
        <ProductImage uri={goodsImg} style={styles.picture} />
        <Image source={Images.plusIcon} color={palette.quietText} style={styles.plus} />
        <ProductImage uri={goodCardSize(getHybrisImageUrl(otherProduct.images)[0]?.url)} style={styles.picture} />
        <View style={styles.texts}>
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          {!!otherProduct.contentSizeUnit && (
            <Text numberOfLines={2} style={styles.small}>
              {otherProduct.contentSizeUnit}
            </Text>
          )}
          <MoneyPrice {...pricesOf({ data: otherProduct })} horizontal />
        </View>
      </View>
      <View style={styles.foot}>
        <View style={styles.prices}>
          <Text style={styles.both}>{I18n.t('goodsDetail.bothTogether')}</Text>
          {salesPrice !== undefined && <Money value={salesPrice} style={styles.price} />}
          {price !== undefined && price !== salesPrice && <Money value={price} outdated style={styles.small} />}
          {savedAmount > 0 && <MultiBuySaved value={savedAmount} style={styles.saved} />}
        </View>
        <Touchable
          {...testID(TestIds.btnBuyTogetherAdd)}
          accessibilityLabel={I18n.t('goodsDetail.addOne', { n: name })}
          disabled={isAdding || !otherProduct.code}
          aria-busy={isAdding}
          visibleSize={32}
          onPress={addOther}
          style={isAdding && styles.adding}
        >
          <Image source={Images.numberPlus} style={styles.add} />
        </Touchable>
      </View>
    </ShadowCard>
  );
}

/** A product that costs less when bought together with the page's product. */
export const BuyTogetherCard = withOnAddToCart(Card);

const styles = StyleSheet.create({
  card: { width: CARD_WIDTH, overflow: 'hidden' },
  products: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12 },
  picture: { width: 72, height: 72, borderRadius: 8 },
  plus: { width: 14, height: 14 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  name: textStyles.body,
  small: textStyles.caption,
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 48,
    paddingVertical: 6,
    paddingHorizontal: 12,
    backgroundColor: palette.accentTint,
  },
  prices: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', gap: 6 },
  both: textStyles.caption,
  // Always on a line of its own, so that cards with short and long prices look alike.
  saved: { width: '100%' },
  price: textStyles.price,
  add: { width: 32, height: 32 },
  adding: { opacity: 0.5 },
});
