import { StyleSheet, Text, View } from 'react-native';
import { ProductImage } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import type { Order } from '@/services/orders/records';
import { goodListCardSize } from '@/utils/CardImageUrlHelpers';

export const MAX_THUMBNAILS = 4;

/** An image for each product of an order. Details are only loaded for the latest order. */
export function thumbnailsOf(order: Order, recent: Order | undefined, showsFronts: boolean) {
  const paths = recent
    ? (recent.entries?.map(({ product: { images, regularProductFrontImages: frontImages } = {} }) => {
        const pictures = showsFronts && frontImages?.length ? frontImages : images;
        return pictures?.find(({ format }) => format === 'thumbnail')?.url;
      }) ?? [])
    : (order.orderEntryHistoryDataList?.map(({ productImageUrl }) => productImageUrl) ?? []);
  return paths.map((path) => goodListCardSize(path) || undefined);
}

/** The first images, and how many more there are. */
export const Thumbnails = ({ images }: { images: readonly (string | undefined)[] }) => (
  <View style={styles.row}>
    {images.slice(0, MAX_THUMBNAILS).map((uri, index) => (
      <ProductImage key={index} uri={uri} style={styles.picture} />
    ))}
    {images.length > MAX_THUMBNAILS && (
      <View style={[styles.picture, styles.more]}>
        <Text style={styles.count}>{`+${images.length - MAX_THUMBNAILS}`}</Text>
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  row: { flexShrink: 1, flexDirection: 'row', gap: 6 },
  picture: { width: 40, height: 40, borderWidth: 1, borderColor: palette.line, borderRadius: 6 },
  more: { alignItems: 'center', justifyContent: 'center' },
  count: { ...textStyles.tag, color: palette.quietText },
});
