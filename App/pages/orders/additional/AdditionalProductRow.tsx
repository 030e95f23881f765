import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ProductImage } from '@/components/kit/image';
import { StockBand } from '@/components/kit/StockBand';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { CartProduct } from '@/services/cart/records';
import { getProductName, mediaUrl } from '@/utils/cart/products';
import { checkIsOutOfStock } from '@/utils/product/stock';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  product: CartProduct;
  ids: Record<'row' | 'picture', string>;
  /** Opens the product. Undefined for the row at the top of the bottom sheet, where the product is already open. */
  open?: () => void;
  /** Called for a tap on the image, which may do something different from a tap on the row. */
  openImage?: () => void;
  isChosen?: boolean;
  /** Beside the name. */
  accessory?: ReactNode;
  tags?: readonly string[];
  price: ReactNode;
  /** At the end of the row. */
  control?: ReactNode;
  /** Between the name and the offers. */
  children?: ReactNode;
}

/** The row of a product that is suggested or selected for an additional order. */
export function AdditionalProductRow({
  product,
  ids,
  open,
  openImage,
  isChosen,
  accessory,
  tags,
  price,
  ...more
}: Props) {
  const name = getProductName(product);
  const isOut = checkIsOutOfStock(product);
  const brand = product.masterBrand?.name;
  return (
    <View style={[styles.row, isChosen && styles.chosen]}>
      {open && (
        <Pressable
          {...testID(ids.row)}
          role="button"
          accessibilityLabel={[brand, name].filter(Boolean).join(' ')}
          onPress={open}
          style={styles.under}
        />
      )}
      <Touchable
        {...testID(ids.picture)}
        accessibilityLabel={I18n.t('additionalOrder.pictures', { name })}
        // Does the same as the row, so screen readers and the keyboard skip it.
        {...(open && { 'aria-hidden': true, tabIndex: -1 })}
        disabled={!openImage}
        onPress={openImage}
        style={styles.picture}
      >
        <ProductImage uri={mediaUrl(product.images?.[0]?.url)} style={[styles.image, isOut && styles.pale]} />
        {isOut && <StockBand text={I18n.t('goodsCard.outOfStock')} />}
      </Touchable>
      <View style={styles.main}>
        <View style={styles.facts}>
          <View style={styles.head}>
            <Text {...testID(TestIds.txtProductName)} numberOfLines={2} style={styles.name}>
              {!!brand && <Text style={styles.brand}>{brand} </Text>}
              {name}
            </Text>
            {accessory}
          </View>
          {!!product.contentSizeUnit && <Text style={textStyles.caption}>{product.contentSizeUnit}</Text>}
          <View>{more.children}</View>
          {!isOut && !!tags?.length && (
            <View style={styles.tags}>
              {tags.map((tag) => (
                <Text key={tag} numberOfLines={1} style={styles.tag}>
                  {tag}
                </Text>
              ))}
            </View>
          )}
        </View>
        <View style={styles.foot}>
          <View style={styles.price}>{price}</View>
          {more.control}
        </View>
      </View>
      {isChosen && (
        <View style={styles.corner}>
          <Text style={styles.badge}>{I18n.t('additionalOrder.alreadyselectedProduct')}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: palette.card,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  chosen: { borderColor: featureColors.urgent },
  under: { position: 'absolute', inset: 0, borderRadius: 12 },
  corner: { position: 'absolute', top: -1, left: -1, pointerEvents: 'none' },
  badge: {
    ...textStyles.tag,
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderTopLeftRadius: 12,
    borderBottomRightRadius: 12,
    color: palette.onDark,
    backgroundColor: palette.offer,
  },
  picture: { alignSelf: 'center' },
  image: { width: 100, height: 100, borderRadius: 8 },
  pale: { opacity: 0.4 },
  // Lets taps pass through the text to the button behind it.
  main: { flex: 1, gap: 4, pointerEvents: 'box-none' },
  facts: { gap: 4, pointerEvents: 'none' },
  head: { flexDirection: 'row', gap: 8 },
  name: { ...textStyles.body, flex: 1 },
  brand: textStyles.label,
  price: { flex: 1, pointerEvents: 'none' },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  tag: {
    ...textStyles.tag,
    maxWidth: '100%',
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    color: palette.onDark,
    backgroundColor: palette.offer,
  },
  foot: { flexDirection: 'row', alignItems: 'center', minHeight: 34, pointerEvents: 'box-none' },
});
