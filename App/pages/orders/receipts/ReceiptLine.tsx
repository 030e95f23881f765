/*
 * Draws one line of an expanded receipt, in one of two forms. Without hasReviews it is just the
 * name and quantity. Otherwise the line asks for its online product when it mounts, and its look
 * follows the answer: no footer while product is undefined, a note when it is null, and the review
 * and buy again buttons once it is there. A press on review hands a ReceiptProduct to the parent,
 * which opens the sheet.
 */
import { memo, useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { BuyAgainButton } from '@/components/cart-rows/BuyAgainButton';
import { ProductImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import type { ReceiptProduct } from './PhysicalOrderCardProductReview';
import type { ReceiptItem } from './rows';

interface Props {
  order: string;
  item: ReceiptItem;
  /** Undefined until the online shop has answered; null if it does not sell the product. */
  product?: Product | null;
  hasReviews: boolean;
  /**
   * Turns the review button off and changes its label; the parent works it out from the receipt
   * and from reviews sent since.
   */
  isReviewed: boolean;
  /**
   * Set on the line that closes the card: it gets the rounded bottom corners and the gap to the
   * next receipt.
   */
  isLast: boolean;
  requestProduct: (productNumber?: string) => void;
  review: (subject: ReceiptProduct) => void;
}

/** A product of a receipt. If the online shop sells it too, it can be bought again and reviewed. */
export const ReceiptLine = memo((props: Props) => {
  const { order, item, product, hasReviews, isReviewed, isLast, requestProduct, review } = props;
  const { productName = '', productQuantity = 0, productNumber, code = '' } = item;
  const navigation = useAppNavigation();
  useEffect(() => {
    // Numbers requested by lines that mount together are gathered into one search by
    // useReceiptProducts. An absent number is ignored there.
    if (hasReviews) requestProduct(productNumber);
  }, [hasReviews, productNumber, requestProduct]);
  // A quantity of 2 reads "x2"; zero, a negative or an absent one reads "-".
  const quantityText = <Text style={styles.text}>{productQuantity > 0 ? `x${productQuantity}` : '-'}</Text>;
  if (!hasReviews)
    return (
      <View style={[styles.row, isLast && styles.last]}>
        <Text style={styles.name}>{productName.trim()}</Text>
        {quantityText}
      </View>
    );
  // The code is checked here too, because disabled looks only at whether there is a product.
  const openProduct = () => product?.code && navigation.singlePush('ProductDetail', { itemCode: product.code });
  // The picture and the text open the same product. The picture is hidden from screen readers and
  // left out of the tab order, so that they meet the link only once.
  return (
    <View style={[styles.row, isLast && styles.last]}>
      <Pressable aria-hidden tabIndex={-1} disabled={!product} onPress={openProduct}>
        <ProductImage uri={goodCardSize(product?.images?.[0]?.url)} style={styles.picture} />
      </Pressable>
      <View style={styles.main}>
        <Touchable role="link" disabled={!product} onPress={openProduct} style={styles.about}>
          <View style={styles.names}>
            <Text numberOfLines={2} style={textStyles.body}>
              {productName.trim()}
            </Text>
            <Text style={textStyles.caption}>{product?.contentSizeUnit}</Text>
          </View>
          {quantityText}
        </Touchable>
        {product === null && <Text style={styles.gone}>{I18n.t('order.noAvailableOnEShop')}</Text>}
        {product && (
          <View style={styles.foot}>
            <Touchable
              disabled={isReviewed}
              visibleSize={32}
              onPress={() => review({ product, productCode: code, order })}
              style={[styles.button, isReviewed && styles.done]}
            >
              <Text style={[textStyles.tab, styles.label, isReviewed && styles.doneLabel]}>
                {I18n.t(isReviewed ? 'order.reviewed' : 'order.reviewNow')}
              </Text>
            </Touchable>
            <BuyAgainButton product={product} comeFrom="storeReceipt" />
          </View>
        )}
      </View>
    </View>
  );
});

/**
 * The last style matches the one in PhysicalOrderCard, so that open and collapsed receipts end
 * alike; change both together.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderTopWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.card,
  },
  last: { marginBottom: 10, borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  picture: { width: 88, height: 88 },
  main: { flex: 1, justifyContent: 'space-between', gap: 8 },
  about: { flexDirection: 'row', gap: 8 },
  names: { flex: 1, gap: 2 },
  name: { ...textStyles.body, flex: 1 },
  text: textStyles.body,
  gone: { ...textStyles.caption, textAlign: 'right' },
  foot: { minHeight: 32, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  button: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: palette.brand,
  },
  label: { color: palette.onDark },
  done: { backgroundColor: palette.fill },
  doneLabel: { color: palette.quietText },
});
