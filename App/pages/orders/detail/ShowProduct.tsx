import { StyleSheet, Text, View } from 'react-native';
import { WkImage } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import Money from '@/components/kit/Money';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { Order } from '@/services/orders/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { getProductName } from '@/utils/cart/products';
import { getRegularProductFrontImageSource } from '@/utils/product/card';
import type { ReturnedGoods } from './refunds';

function ReturnedProduct({ entry, size }: { entry: ReturnedGoods[number]; size?: string }) {
  const { orderEntry, pieces = 0, refundAmount, gift, virtualProduct, donateItem, donateQuantity } = entry;
  const product = orderEntry?.product;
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
          <Text style={styles.name}>{`x ${pieces}`}</Text>
        </View>
        {!!size && <Text style={styles.quiet}>{size}</Text>}
        <Money value={refundAmount?.value} style={styles.price} />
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

/** The goods that a request is about. */
export function ShowProduct({ productList, order }: { productList: ReturnedGoods; order: Order }) {
  if (!productList.length) return null;
  const sizeOf = (number?: number) =>
    order.entries?.find(({ entryNumber }) => entryNumber === number)?.product?.contentSizeUnit;
  return (
    <View>
      <Text style={styles.head}>{`${I18n.t('order.productList')} (${productList.length})`}</Text>
      {productList.map((entry, at) => (
        <ReturnedProduct key={at} entry={entry} size={sizeOf(entry.orderEntry?.entryNumber)} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { ...textStyles.label, paddingVertical: 10, borderTopWidth: 1, borderColor: palette.line },
  row: { flexDirection: 'row', gap: 12, paddingVertical: 12, borderTopWidth: 1, borderColor: palette.line },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  name: { ...textStyles.body, flexShrink: 1 },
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
