import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { WkImage } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { RouteParams } from '@/navigation/params';
import type { OrderEntry } from '@/services/orders/records';
import { goodListCardSize } from '@/utils/CardImageUrlHelpers';
import { isShortshipItemOrNot } from '@/utils/cart/orders';
import { getProductName } from '@/utils/cart/products';
import { getRegularProductFrontImageSource } from '@/utils/product/card';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  goodList?: readonly OrderEntry[];
  /** Name of the delivery, because an order can have several. */
  name: string;
  /** Whether these are the items donated to the food bank. */
  isFA?: boolean;
}

/** Thumbnails of the products in one delivery. */
export function OrderProductStrip({ goodList = [], name, isFA }: Props) {
  const { orderNo } = useRoute<RouteProp<RouteParams, 'OrderDetail'>>().params;
  const navigation = useAppNavigation();
  const isExpressDelivery = useIsExpress();
  const unavailable = useUnavailableProductImage();
  const all = `${I18n.t('viewAll')} (${goodList.length})`;
  const showAll = () =>
    navigation.navigate('PurchasedItem', { orderNo, orderList: goodList, isExpressDelivery, comeFrom: 'orderDetail' });
  return (
    <View>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          {I18n.t(isFA ? 'order.donatedItem' : 'order.productList')}
        </Text>
        <Touchable
          {...testID(TestIds.txtOrderViewAll)}
          role="link"
          accessibilityLabel={`${all}, ${name}`}
          visibleSize={20}
          onPress={showAll}
        >
          <Text style={styles.link}>{all}</Text>
        </Touchable>
      </View>
      <ScrollView horizontal tabIndex={0} showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
        {goodList.map((line, index) => (
          <WkImage
            key={index}
            url={goodListCardSize(getRegularProductFrontImageSource(line.product)) || unavailable}
            width={PICTURE_SIZE}
            height={PICTURE_SIZE}
            shortShipped={isShortshipItemOrNot(line)}
            accessibilityLabel={getProductName(line.product)}
            onPress={() => void handleModuleLink({ params: { contentType: 'PDP', value: line.product?.code } })}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const PICTURE_SIZE = 71;
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 36 },
  title: textStyles.label,
  link: { ...textStyles.link, color: palette.offer },
  strip: { flexDirection: 'row', gap: 8 },
});
