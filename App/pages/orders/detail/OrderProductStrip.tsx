import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { itemOfLine, ProductRow } from '@/components/cart/ProductRow';
import { WkImage } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { OrderEntry } from '@/services/orders/records';
import { goodListCardSize } from '@/utils/CardImageUrlHelpers';
import { isShortshipItemOrNot } from '@/utils/cart/orders';
import { getProductName } from '@/utils/cart/products';
import { getRegularProductFrontImageSource } from '@/utils/product/card';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  goodList?: readonly OrderEntry[];
  /** The pieces that were given to the food bank. */
  isFA?: boolean;
}

const open = ({ product }: OrderEntry) =>
  void handleModuleLink({ params: { contentType: 'PDP', value: product?.code } });

function Line({ line, isFA = false }: { line: OrderEntry; isFA?: boolean }) {
  const { donationQuantity, donationTotalPrice, purchasedQuantity, purchasedTotalPrice, quantity, totalPrice } = line;
  const price = isFA ? donationTotalPrice : (purchasedTotalPrice ?? totalPrice);
  return (
    <ProductRow
      {...itemOfLine(line)}
      // What is in stock today does not matter any more.
      isOutOfStock={false}
      quantity={isFA ? donationQuantity : (purchasedQuantity ?? quantity)}
      price={price?.value === 0 ? I18n.t('mybag_label_free') : (price?.formattedValue ?? '')}
      onPress={() => open(line)}
    >
      {!isFA && isShortshipItemOrNot(line) && (
        <Text style={styles.short}>
          {I18n.t('order.brought', {
            n: line.purchasedFulfilledQty ?? 0,
            price: line.purchasedFulfilledAmount?.formattedValue?.replace('HK', '') ?? '',
          })}
        </Text>
      )}
    </ProductRow>
  );
}

/** What comes in one delivery: in small pictures, or line by line. */
export function OrderProductStrip({ goodList = [], isFA }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const unavailable = useUnavailableProductImage();
  return (
    <View>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          {I18n.t(isFA ? 'order.donatedItem' : 'order.productList')}
        </Text>
        <Touchable
          {...testID(TestIds.txtOrderViewAll)}
          aria-expanded={isOpen}
          drawn={20}
          onPress={() => setIsOpen(!isOpen)}
        >
          <Text style={styles.link}>
            {isOpen ? I18n.t('order.viewLess') : `${I18n.t('viewAll')} (${goodList.length})`}
          </Text>
        </Touchable>
      </View>
      {isOpen ? (
        goodList.map((line, at) => <Line key={at} line={line} isFA={isFA} />)
      ) : (
        <ScrollView horizontal tabIndex={0} showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
          {goodList.map((line, at) => (
            <WkImage
              key={at}
              url={goodListCardSize(getRegularProductFrontImageSource(line.product)) || unavailable}
              width={SIDE}
              height={SIDE}
              shortShipped={isShortshipItemOrNot(line)}
              accessibilityLabel={getProductName(line.product)}
              onPress={() => open(line)}
            />
          ))}
        </ScrollView>
      )}
    </View>
  );
}

const SIDE = 71;
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 36 },
  title: textStyles.label,
  link: { ...textStyles.link, color: palette.offer },
  strip: { flexDirection: 'row', gap: 8 },
  short: { ...textStyles.caption, color: palette.alert },
});
