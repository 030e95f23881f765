import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ProductImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import type { SheetOptions } from '@/components/popup/sheet/SheetPanel';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { CartProduct } from '@/services/cart/records';
import { cartEntryData, entryComponent, getProductName } from '@/utils/cart/products';

export interface OosProduct {
  code?: string;
  quantity?: number;
  product?: CartProduct;
}
interface Props extends SheetOptions {
  show: boolean;
  oosProductList: readonly OosProduct[];
  onCancel: () => void;
}

/** Lists the products that cannot be ordered in the chosen quantity. */
export default function CheckoutOutOfStockBottomSheet({ oosProductList, ...sheet }: Props) {
  const openProduct = (itemCode?: string) => {
    sheet.onCancel();
    if (itemCode) NavigationService.push('ProductDetail', { itemCode });
  };
  return (
    <ConfirmActionSheet {...sheet} role="alertdialog" setShow={sheet.onCancel} backgroundOnPress={sheet.onCancel}>
      <Text role="heading" style={styles.title}>
        {I18n.t('checkout.oosPopupTitle')}
      </Text>
      <Text style={styles.description}>{I18n.t('checkout.oosPopupDescription')}</Text>
      <ScrollView style={styles.list}>
        {oosProductList.map(({ code, quantity, product }, index) => (
          <View key={index} style={styles.row}>
            <Touchable role="link" accessibilityLabel={getProductName(product)} onPress={() => openProduct(code)}>
              <ProductImage uri={cartEntryData(product, entryComponent.IMAGE)} style={styles.picture} />
            </Touchable>
            <View style={styles.texts}>
              <Text numberOfLines={2} style={styles.name}>
                {product?.masterBrand?.name && <Text style={styles.brand}>{product.masterBrand.name} </Text>}
                {getProductName(product)}
              </Text>
              <Text style={styles.small}>{cartEntryData(product, entryComponent.SIZE)}</Text>
              <Text style={styles.small}>x{quantity}</Text>
            </View>
          </View>
        ))}
      </ScrollView>
    </ConfirmActionSheet>
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.heading, textAlign: 'center' },
  description: { ...textStyles.body, margin: 12, textAlign: 'center', color: palette.quietText },
  list: { flexShrink: 1, paddingHorizontal: 20 },
  row: { flexDirection: 'row', gap: 12, paddingVertical: 12, borderTopWidth: 1, borderColor: palette.line },
  picture: { width: 71, height: 71, borderRadius: 8 },
  texts: { flex: 1, gap: 4 },
  name: textStyles.body,
  brand: font('Roboto-Medium'),
  small: textStyles.caption,
});
