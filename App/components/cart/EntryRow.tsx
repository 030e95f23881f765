import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ProductImage } from '@/components/kit/image';
import { StockBand } from '@/components/kit/StockBand';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { CartEntry } from '@/services/cart/records';
import { mediaUrl } from '@/utils/cart/products';
import { formatPrice } from '@/utils/money';

export interface ProductItem {
  code?: string;
  picture?: string;
  name: string;
  size?: string;
  price: string;
  quantity?: number;
  isOutOfStock: boolean;
}

export function itemOfLine({ product, quantity, totalPrice }: CartEntry): ProductItem {
  return {
    code: product?.code,
    picture: product?.images?.[0]?.url,
    name: [product?.masterBrand?.name, product?.name || product?.zuduProductName].filter(Boolean).join(' '),
    size: product?.contentSizeUnit,
    price: formatPrice(totalPrice),
    quantity,
    isOutOfStock: product?.stock?.stockLevelStatus === 'outOfStock',
  };
}

interface Props extends ProductItem {
  onPress?: () => void;
  /** Shown below the price. */
  children?: ReactNode;
}

/** One product of a cart or a list. */
export const EntryRow = ({ picture, name, size, price, quantity, isOutOfStock, onPress, children }: Props) => (
  <View style={styles.row}>
    <Pressable role={onPress && 'link'} disabled={!onPress} onPress={onPress} style={styles.product}>
      <View>
        <ProductImage uri={picture && mediaUrl(picture)} style={styles.picture} />
        {isOutOfStock && <StockBand text={I18n.t('goodsCard.outOfStock')} />}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.small}>{[size, quantity && `× ${quantity}`].filter(Boolean).join('  ')}</Text>
      </View>
    </Pressable>
    <View style={styles.aside}>
      <Text style={styles.price}>{price.replace('HK', '')}</Text>
      {children}
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderColor: palette.line,
  },
  picture: { width: 72, height: 72, borderRadius: 8 },
  product: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  name: textStyles.body,
  small: textStyles.caption,
  aside: { alignItems: 'flex-end', gap: 8 },
  price: { ...textStyles.subheading, color: palette.price },
});
