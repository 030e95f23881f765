import { StyleSheet, Text, View } from 'react-native';
import { WkImage } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import Money from '@/components/kit/Money';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { PriceValue } from '@/services/cart/records';
import type { OrderProduct, ReturnEntry } from '@/services/orders/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { getProductName } from '@/utils/cart/products';
import { getRegularProductFrontImageSource } from '@/utils/product/card';

interface Props {
  product?: OrderProduct;
  size?: string;
  /** The quantity, such as "x 2". */
  pieces: string;
  price?: PriceValue;
  /** The labels of the line, for example for gifts and donated items. */
  marks: Pick<ReturnEntry, 'gift' | 'virtualProduct' | 'donateItem' | 'donateQuantity'>;
}

/** A product of an order. A tap on its image opens the product's page. */
export function OrderedProduct({ product, size, pieces, price, marks }: Props) {
  const { gift, virtualProduct, donateItem, donateQuantity } = marks;
  const unavailable = useUnavailableProductImage();
  const name = getProductName(product);
  return (
    <View style={styles.row}>
      <WkImage
        url={goodCardSize(getRegularProductFrontImageSource(product)) || unavailable}
        width={90}
        height={90}
        accessibilityLabel={name}
        onPress={() => void handleModuleLink({ params: { contentType: 'PDP', value: product?.code } })}
      />
      <View style={styles.texts}>
        {gift && <Text style={styles.gift}>{I18n.t('freeGift')}</Text>}
        <View style={styles.line}>
          <Text style={styles.name}>{name}</Text>
          <Text style={styles.pieces}>{pieces}</Text>
        </View>
        {!!size && <Text style={styles.quiet}>{size}</Text>}
        <Money value={price?.value} style={styles.price} />
        {virtualProduct && (
          <Text style={styles.tag}>{`${I18n.t('order.receivedOffer')} ${donateQuantity ?? ''}`.trim()}</Text>
        )}
        {donateItem && (
          <Text style={styles.quiet}>
            {[I18n.t('goodsDetail.donateToDaziZiror'), donateQuantity].filter(Boolean).join(': ')}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingVertical: 12, borderTopWidth: 1, borderColor: palette.line },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  name: { ...textStyles.body, flexShrink: 1 },
  pieces: { ...textStyles.body, flexShrink: 0 },
  quiet: textStyles.caption,
  price: { ...textStyles.subheading, alignSelf: 'flex-end' },
  gift: {
    ...textStyles.tag,
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    borderRadius: 8,
    backgroundColor: palette.accentTint,
  },
  tag: {
    ...textStyles.caption,
    alignSelf: 'flex-start',
    paddingHorizontal: 6,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 4,
  },
});
