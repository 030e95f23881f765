import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { REVIEW_SUBMIT } from '@/analytics/events/FAEventNames';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { useAnswer } from '@/components/kit/useAnswer';
import { Popup } from '@/components/popup/Popup';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import type { Order } from '@/services/orders/records';
import { GoodsApi } from '@/services/product/GoodsApi';
import AppStore from '@/store/AppStore';
import OrderActions from '@/store/orders/slice';
import { stripBpPrefix } from '@/utils/cart/ids';
import { productCountText } from '@/utils/listing/productCountText';
import { orderCodeOf } from '@/utils/orders/codes';
import { OrderPlaceholder } from '../OrderPlaceholder';
import { sendReview } from '../sendReview';
import { useOrderToRate } from '../usePlacedOrder';
import { ProductRatingForm, type Selection } from './ProductRatingForm';

/** Shows a thank-you popup, and resolves when it is closed. */
const showThanks = () =>
  new Promise<void>((resolve) => {
    Popup.Alert({
      animationType: 'fade',
      content: (
        <View style={styles.thanks}>
          <Image source={Images.thankYouReviewIcon} style={styles.picture} />
          <Text role="heading" style={styles.title}>
            {I18n.t('myAccount.thankyou')}
          </Text>
          <Text style={styles.text}>{I18n.t('goodsDetail.reviewSubmitted')}</Text>
        </View>
      ),
      cancelText: I18n.t('btnOk'),
      onCancel: (hide) => hide(resolve),
      onDismissed: resolve,
    });
  });

/** The products that can be rated, each once: free items of the same product have a separate line. */
const productsOf = ({ entries = [] }: Order) => [
  ...new Map(
    entries.flatMap(({ product }) => (product && !product.zuduIsOfflineProduct ? [[product.code, product]] : [])),
  ).values(),
];

/** Lets a member rate the products of an order one by one. */
export default function RatingOrder() {
  const { orderNo } = useRoute<RouteProp<RouteParams, 'RatingOrder'>>().params;
  const orderId = orderNo && orderCodeOf(orderNo);
  const { order, problem, refresh } = useOrderToRate(orderNo);
  const { answer: reviews } = useAnswer({
    key: orderId,
    request: () => GoodsApi.getReviewedProductRatingList({ orderId, isReviewed: true, curr: 'HKD' }),
  });
  const [selections, setSelections] = useState<Readonly<Record<string, Selection | undefined>>>({});
  const [rated, setRated] = useState<readonly string[]>([]);
  useEffect(() => FAEventLogger.sendReviewStartLog('order detail'), []);

  const products = order && productsOf(order);
  const isRated = (code: string) =>
    rated.includes(code) ||
    reviews?.data.reviews?.some(({ product }) => stripBpPrefix(product?.code ?? '') === stripBpPrefix(code));
  const submit = async (productCode: string, { rating = 0, comment = '' }: Selection) => {
    const alias = AppStore.getState().base.profileInfo?.name || '*****';
    const review = { rating, productCode, alias, ...(comment && { comment }) };
    if (!(await sendReview(orderId, review))) return;
    FAEventLogger.sendFAEventLog(REVIEW_SUBMIT, {});
    // Makes the order's page reload the order, because it shows how many products are still to be rated.
    AppStore.dispatch(OrderActions.resetOrderDetail());
    await showThanks();
    setRated((codes) => [...codes, productCode]);
  };

  const renderBody = () => {
    if (!products) return <OrderPlaceholder problem={problem} retry={refresh} />;
    return (
      <FlatList
        data={products}
        keyExtractor={({ code = '' }) => code}
        renderItem={({ item: product }) => {
          const { code = '' } = product;
          return (
            <ProductRatingForm
              product={product}
              isRated={isRated(code) === true}
              selection={selections[code]}
              change={(selection) => setSelections((all) => ({ ...all, [code]: selection }))}
              submit={(selection) => submit(code, selection)}
            />
          );
        }}
        keyboardShouldPersistTaps="handled"
        ListHeaderComponent={
          <View style={styles.head}>
            <Text style={textStyles.body}>{I18n.t('order.ratingHint')}</Text>
            <Text style={textStyles.label}>{productCountText(products.length)}</Text>
          </View>
        }
        contentContainerStyle={styles.list}
      />
    );
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('order.ratingTitle')} />
      {renderBody()}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  list: { ...centeredColumn, gap: 10, padding: 10, paddingBottom: 80 },
  head: { gap: 8, paddingHorizontal: 4 },
  thanks: { alignItems: 'center', gap: 6 },
  picture: { width: 187, height: 187 },
  title: textStyles.heading,
  text: { ...textStyles.body, color: palette.quietText },
});
