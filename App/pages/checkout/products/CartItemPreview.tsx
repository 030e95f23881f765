import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image, ProductImage } from '@/components/kit/image';
import Money from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import type { CartEntry, CartProduct, PriceValue } from '@/services/cart/records';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';

interface Props extends Pick<CartEntry, 'basePrice' | 'basePriceWithDiscount'> {
  data: CartProduct;
  quantity?: number;
  totalPrice?: PriceValue;
  isFirst?: boolean;
}

/** Whether the quantity exceeds what is available. False for sold-out products. */
function isOverLimit(data: CartProduct, quantity: number) {
  if (cartEntryData(data, entryComponent.IS_OUTOFSTOCK)) return false;
  return [data.maxOrderQuantity, data.stock?.stockLevel].some((limit) => limit !== undefined && limit < quantity);
}

/** A line of an order that is about to be placed. */
export const CartItemPreview = memo(
  ({ data, quantity = 0, totalPrice, basePrice, basePriceWithDiscount, isFirst = false }: Props) => {
    const navigation = useAppNavigation();
    const { code: itemCode, zuduMarkDownMemPrice: memberPrice } = data;
    const name = cartEntryData(data, entryComponent.PRODUCT_NAME);
    const currentPrice = basePrice && basePriceWithDiscount ? basePriceWithDiscount : basePrice;
    const isReduced = currentPrice?.value !== basePrice?.value;
    return (
      <View style={[styles.row, isFirst && styles.first]}>
        <Touchable
          role="link"
          accessibilityLabel={name}
          disabled={!itemCode}
          onPress={() => itemCode && navigation.singlePush('ProductDetail', { itemCode, baseProductData: data })}
        >
          <ProductImage uri={cartEntryData(data, entryComponent.IMAGE)} style={styles.picture} />
        </Touchable>
        <View style={styles.texts}>
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          {!!data.contentSizeUnit && <Text style={styles.size}>{data.contentSizeUnit}</Text>}
          <View style={styles.prices}>
            {memberPrice ? (
              <View style={styles.member}>
                <Image {...testID(TestIds.imgMemberPrice)} source={Images.memberPriceIcon} style={styles.memberIcon} />
                <Money value={memberPrice.value} style={styles.price} />
              </View>
            ) : (
              <Money value={currentPrice?.value} style={[styles.price, isReduced && styles.reduced]} />
            )}
            {(memberPrice ?? isReduced) && <Money outdated value={basePrice?.value} style={styles.size} />}
            <Text style={[styles.quantity, isOverLimit(data, quantity) && styles.over]}>x{quantity}</Text>
          </View>
        </View>
        <Money value={totalPrice?.value} allowZero style={styles.total} />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingVertical: 12, borderTopWidth: 1, borderColor: palette.line },
  first: { borderTopWidth: 0 },
  picture: { width: 64, height: 64, borderRadius: 8 },
  texts: { flex: 1, gap: 4 },
  name: textStyles.body,
  size: textStyles.caption,
  prices: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  member: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  memberIcon: { width: 16, height: 16 },
  price: { ...textStyles.label, color: palette.text },
  reduced: { color: palette.price },
  quantity: textStyles.label,
  over: { color: palette.alert },
  total: { ...textStyles.subheading, color: palette.text },
});
