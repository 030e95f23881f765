import { StyleSheet, Text, View } from 'react-native';
import { ProductImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import { mediaUrl } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';

const PICTURE_SIZE = 50;
const GAP = 6;
const MAX_PRODUCTS = 4;

/** How many images fit beside the label. */
const countThatFits = (width: number) => Math.min(MAX_PRODUCTS, Math.ceil((width - 172) / (PICTURE_SIZE + GAP)));

/** Thumbnails of similar products. The last one shows how many more there are. */
export function SimilarProductsStrip({ products, onPress }: { products: readonly Product[]; onPress: () => void }) {
  const visibleProducts = products.slice(0, countThatFits(usePaneWidth()));
  const hiddenCount = products.length - visibleProducts.length;
  return (
    <Touchable {...testID(TestIds.btnScanScanresultTouchableOpacity3)} onPress={onPress} style={styles.strip}>
      {visibleProducts.map(({ code, images }, index) => (
        <View key={code}>
          <ProductImage uri={mediaUrl(images?.[0]?.url)} style={styles.picture} />
          {hiddenCount > 0 && index === visibleProducts.length - 1 && (
            <Text style={styles.others}>{`+${hiddenCount}`}</Text>
          )}
        </View>
      ))}
      <Text style={styles.label}>{`${I18n.t('scan.findSimilar')} ›`}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: GAP,
    padding: 10,
    borderTopWidth: 1,
    borderColor: palette.line,
  },
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 6 },
  others: {
    ...textStyles.label,
    position: 'absolute',
    width: PICTURE_SIZE,
    height: PICTURE_SIZE,
    borderRadius: 6,
    overflow: 'hidden',
    lineHeight: PICTURE_SIZE,
    textAlign: 'center',
    color: palette.onDark,
    backgroundColor: blackAlpha(0.5),
  },
  label: { ...textStyles.link, flex: 1, textAlign: 'right' },
});
