import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ArrowForWard } from '@/components/icons';
import { ProductImage } from '@/components/kit/image';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { CartEntry } from '@/services/cart/records';
import { cartEntryData, entryComponent } from '@/utils/cart/products';

interface Props {
  line: CartEntry;
  /** The quantity that is still available. */
  left: number;
  isFirst: boolean;
}

/** A line with insufficient stock, and the quantity that it will be reduced to. */
export function CartItemInsufficient({ line: { product, quantity = 0, totalPrice }, left, isFirst }: Props) {
  const navigation = useAppNavigation();
  const size = cartEntryData(product, entryComponent.SIZE);
  const itemCode = product?.code ?? '';
  return (
    <View style={[styles.row, !isFirst && styles.below]}>
      <Pressable
        aria-hidden
        tabIndex={-1}
        onPress={() => navigation.singlePush('ProductDetail', { itemCode, baseProductData: product })}
      >
        <ProductImage uri={cartEntryData(product, entryComponent.IMAGE)} style={styles.picture} />
      </Pressable>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.name}>
          {cartEntryData(product, entryComponent.PRODUCT_NAME)}
        </Text>
        {!!size && <Text style={styles.size}>{size}</Text>}
        <View style={styles.foot}>
          <View style={styles.change}>
            <Text style={styles.number}>{quantity}</Text>
            <ArrowForWard type="min" thin color={palette.quietText} />
            <Text style={[styles.number, styles.left]}>{Math.min(left, quantity)}</Text>
          </View>
          {totalPrice?.value === 0 && <Text style={styles.size}>{I18n.t('cart$.insufficientStockFreeGiftLabel')}</Text>}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, paddingVertical: 8 },
  below: { borderTopWidth: 1, borderColor: palette.line },
  picture: { width: 64, height: 64, borderRadius: 4 },
  texts: { flex: 1, gap: 4 },
  name: textStyles.body,
  size: textStyles.caption,
  foot: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  change: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 17,
    borderColor: palette.disabled,
    backgroundColor: palette.card,
  },
  number: textStyles.label,
  left: { color: palette.brand },
});
