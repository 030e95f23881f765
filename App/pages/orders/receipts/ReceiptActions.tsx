/*
 * Offers one button that puts the products of an expanded receipt into the cart, with a notice
 * below it. Names and quantities come from the receipt, and products only adds prices, so the
 * button does not wait for the online shop's answers.
 */
import { StyleSheet, Text, View } from 'react-native';
import { addProductsToCart } from '@/components/cart/addProductsToCart';
import { Image } from '@/components/kit/image';
import { RoundButton } from '@/components/kit/RoundButton';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { PhysicalOrder } from '@/services/orders/records';
import type { ReceiptProducts } from './useReceiptProducts';

interface Props {
  receipt: PhysicalOrder;
  /**
   * Keyed by product number; an entry can be undefined or null.
   */
  products: ReceiptProducts;
}

/** Shown above the lines of an expanded receipt. */
export function ReceiptActions({ receipt: { orders = [] }, products }: Props) {
  // All lines go to the cart in one call. A line whose product is undefined or null in products is
  // passed too, just without prices.
  const buyAgain = useSingleFlight(() =>
    addProductsToCart(
      orders.map(({ code, productName, productNumber = '', productQuantity }) => {
        // Only the prices, for analytics. The stock may have been loaded for another delivery place.
        const { zuduPrice, zuduMarkDownPrice } = products[productNumber] ?? {};
        // The code is the receipt line's own, while productNumber serves only to look up the
        // prices.
        const product = { code, name: productName?.trim(), zuduPrice, zuduMarkDownPrice };
        return { product, quantity: productQuantity };
      }),
      'buyItAgain',
    ),
  );
  return (
    <View style={styles.tools}>
      <RoundButton onPress={() => void buyAgain()} style={styles.button}>
        <Text style={textStyles.button}>{I18n.t('order.addAllToCart')}</Text>
      </RoundButton>
      <View style={styles.notice}>
        <Image source={Images.information} style={styles.icon} />
        <Text style={styles.text}>{I18n.t('order.physicalStoreAlert')}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  tools: { gap: 12, paddingHorizontal: 14, paddingBottom: 12, backgroundColor: palette.card },
  button: { backgroundColor: palette.brand },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 18, height: 18 },
  text: { ...textStyles.caption, flex: 1 },
});
