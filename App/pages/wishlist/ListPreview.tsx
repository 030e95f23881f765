/*
 * Draws a card for a list of products, with its title, product count and a row of small pictures.
 * `ListPreview` lays a pressable link under the whole card, and the texts and pictures let touches
 * through to it, while `children` come last and so lie on top with their own touches. `Pictures`
 * turns the products into tiles: pictures first, then empty tiles, or a count on the last tile if
 * the list is longer than the row.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { palette, featureColors, textStyles } from '@/components/theme';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import { mediaUrl } from '@/utils/cart/products';
import { productCountText } from '@/utils/listing/productCountText';
import { testID } from '@/utils/testIds';

/**
 * The row's width, the number of free tiles and the count on the last tile all follow from this
 * number.
 */
const TILES = 4;
const TILE_SIZE = 40;

interface Props {
  id: string;
  title: string;
  /** How many products are on the list, once known. */
  total?: number;
  /** The first products of the list. */
  products: readonly (Product | undefined)[];
  /** A smaller row: three products fill it without an empty tile. */
  isSmall?: boolean;
  /**
   * Called for a tap on the card outside `children`.
   */
  onPress: () => void;
  /** Buttons beside the images. */
  children?: ReactNode;
}

/**
 * The heart is drawn only as the second tile, and only while fewer than two products are visible.
 * With none, it follows a blank tile; with one, it follows the picture.
 */
const Empty1 = () => (
  <View style={[styles.tile, styles.empty]}>
    <Image source={Images.myListTabIcon} color={palette.line} style={styles.heart} />
  </View>
);
const Empty2 = () => <View style={[styles.tile, styles.empty]} />;

/** Images of the first products, and the number of further ones. Empty tiles fill the row. */
function Pictures({ total = 0, products, isSmall = false }: Pick<Props, 'total' | 'products' | 'isSmall'>) {
  const placeholderImage = useUnavailableProductImage();
  // An undefined product still takes up a tile, with its place in the row as the key.
  const visibleProducts = products.slice(0, TILES);
  // The count needs a full row as well as a large total. If the total is 9 but only two products
  // have been passed, the other tiles stay empty and no number shows.
  const hasMore = total > TILES && visibleProducts.length === TILES;
  // A small row with exactly three products gets no empty tile. With two it still gets two, so it
  // is four tiles wide again.
  const free = isSmall && visibleProducts.length === TILES - 1 ? 0 : TILES - visibleProducts.length;
  return (
    <View aria-hidden style={styles.pictures}>
      {visibleProducts.map((product, index) => {
        const uri = mediaUrl(product?.images?.[0]?.url);
        // The last tile stands for its own product too, hence the `+ 1` below: of five products
        // three are shown plainly, and the fourth tile says 5 - 4 + 1 = 2.
        const isCounted = hasMore && index === TILES - 1;
        return (
          <View key={product?.code ?? index} style={[styles.tile, isCounted && styles.more]}>
            <Image
              source={uri ? { uri } : placeholderImage}
              resizeMode="contain"
              style={[styles.picture, isCounted && styles.pale]}
            />
            {isCounted && (
              <Text maxFontSizeMultiplier={1.2} style={styles.number}>
                {`+${isSmall ? ' ' : ''}${total - TILES + 1}`}
              </Text>
            )}
          </View>
        );
      })}
      {Array.from({ length: free }, (_, index) =>
        index + visibleProducts.length === 1 && visibleProducts.length < 2 ? (
          <Empty1 key={index} />
        ) : (
          <Empty2 key={index} />
        ),
      )}
    </View>
  );
}

/** Preview of a list. A tap opens it. */
export const ListPreview = ({ id, title, total, products, isSmall, onPress, children }: Props) => {
  // An unknown total gives no text, and the label for screen readers then has the title alone,
  // without a stray comma. A total of 0 is known and does get a text.
  const count = total === undefined ? '' : productCountText(total);
  return (
    <View style={styles.card}>
      <Pressable
        {...testID(id)}
        role="link"
        accessibilityLabel={[title, count].filter(Boolean).join(', ')}
        onPress={onPress}
        style={({ pressed }) => [styles.link, pressed && styles.pressed]}
      />
      <View aria-hidden style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        <Text style={styles.count}>{count}</Text>
      </View>
      <Pictures total={total} products={products} isSmall={isSmall} />
      {children}
    </View>
  );
};

/**
 * The picture row is 4 * (40 + 2) - 2 = 166 wide, which is four tiles and the three gaps between
 * them. It keeps that width with three tiles, so the texts beside it don't shift. `pale` takes the
 * picture out of the layout, which lets the number sit in the middle of the tile. The minimum
 * height of `count` holds its line free until the total is known.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 88,
    padding: 12,
    borderRadius: 15,
    backgroundColor: palette.card,
  },
  link: { position: 'absolute', inset: 0, borderRadius: 15 },
  pressed: { backgroundColor: palette.brandTint },
  texts: { flex: 1, gap: 4, pointerEvents: 'none' },
  title: { ...textStyles.subheading, color: palette.brand },
  count: { ...textStyles.caption, minHeight: 16 },
  pictures: { width: TILES * (TILE_SIZE + 2) - 2, flexDirection: 'row', gap: 2, pointerEvents: 'none' },
  tile: {
    width: TILE_SIZE,
    height: TILE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    overflow: 'hidden',
  },
  empty: { backgroundColor: palette.fill },
  heart: { width: 20, height: 20 },
  picture: { width: TILE_SIZE, height: TILE_SIZE },
  more: { backgroundColor: featureColors.wishlist.more },
  pale: { position: 'absolute', opacity: 0.2 },
  number: { ...textStyles.label, color: palette.onDark },
});
