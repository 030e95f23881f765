import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Order } from '@/services/orders/records';
import { OrderedProduct } from '../OrderedProduct';
import type { ReturnedGoods } from './refunds';

/** The goods that a request is about. */
export function ShowProduct({ productList, order }: { productList: ReturnedGoods; order: Order }) {
  if (!productList.length) return null;
  const sizeOf = (number?: number) =>
    order.entries?.find(({ entryNumber }) => entryNumber === number)?.product?.contentSizeUnit;
  return (
    <View>
      <Text style={styles.head}>{`${I18n.t('order.productList')} (${productList.length})`}</Text>
      {productList.map((entry, index) => (
        <OrderedProduct
          key={index}
          product={entry.orderEntry?.product}
          size={sizeOf(entry.orderEntry?.entryNumber)}
          pieces={`x ${entry.pieces ?? 0}`}
          price={entry.refundAmount}
          marks={entry}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { ...textStyles.label, paddingVertical: 10, borderTopWidth: 1, borderColor: palette.line },
});
