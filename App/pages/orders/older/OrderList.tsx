import { useRoute, type RouteProp } from '@react-navigation/native';
import { FlatList, StyleSheet, View } from 'react-native';
import { CartBtn } from '@/components/cart/CartBtn';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import EmptyList from '@/components/kit/EmptyList';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { formatPrice } from '@/utils/money';
import { OrderedProduct } from '../OrderedProduct';

/** A read-only list of the lines of an order. */
export default function OrderList() {
  const { orderList } = useRoute<RouteProp<RouteParams, 'OrderList'>>().params;
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('order.productList')}
        right={<CartBtn />}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <FlatList
        data={orderList}
        keyExtractor={(_, index) => `orderList-${index}`}
        renderItem={({ item }) => (
          <OrderedProduct
            product={item.product}
            size={item.product?.lmtContentSizeUnit}
            pieces={`${formatPrice(item.basePrice)} x ${item.quantity ?? 0}`}
            price={item.totalPrice}
            marks={item}
          />
        )}
        ListEmptyComponent={EmptyList}
        style={styles.page}
        contentContainerStyle={styles.list}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  list: { ...centeredColumn, paddingHorizontal: 14 },
});
