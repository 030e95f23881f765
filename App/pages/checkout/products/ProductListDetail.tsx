import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { itemOfLine, EntryRow } from '@/components/cart/EntryRow';
import { ShopHeader } from '@/components/header/ShopHeader';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { centeredColumn } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { CartEntry } from '@/services/cart/records';
import { CartItemPreview } from './CartItemPreview';

const isGift = ({ totalPrice }: CartEntry) => Number(totalPrice?.value) === 0;
/** Whether a gift can be opened, as in the cart. */
const canOpen = ({ isGwp }: CartEntry) => !isGwp || FeatureFlags.enableShoppingCartFreeGiftSection();

/** Read-only list of the products in one delivery. */
export default function ProductListDetail() {
  const { goodsList, isFA } = useRoute<RouteProp<RouteParams, 'ProductListDetail'>>().params;
  const isExpress = useIsExpress();
  const navigation = useAppNavigation();
  useEffect(() => {
    if (isExpress) UxcamService.setScreenTag(UxcamEventNames.Express_Checkout_Purchased_Item);
  }, [isExpress]);
  const openProduct = ({ product }: CartEntry) =>
    product?.code && navigation.singlePush('ProductDetail', { itemCode: product.code, baseProductData: product });
  return (
    <View style={styles.page}>
      <ShopHeader title={I18n.t('checkout$.productList')} />
      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        <View style={styles.card}>
          {goodsList.map((line, index) =>
            isGift(line) ? (
              <EntryRow
                key={index}
                {...itemOfLine(line)}
                price={I18n.t('mybag_label_free')}
                onPress={canOpen(line) ? () => openProduct(line) : undefined}
              />
            ) : (
              <CartItemPreview
                key={index}
                isFirst={index === 0}
                data={line.product ?? {}}
                basePrice={line.basePrice}
                basePriceWithDiscount={line.basePriceWithDiscount}
                quantity={isFA ? line.donationQuantity : (line.purchasedQuantity ?? line.quantity)}
                totalPrice={isFA ? line.donationTotalPrice : (line.purchasedTotalPrice ?? line.totalPrice)}
              />
            ),
          )}
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, padding: 10 },
  card: { paddingHorizontal: 14, borderRadius: 12, backgroundColor: palette.card },
});
