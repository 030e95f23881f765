/*
 * Loads the order named in the route and lets the member review its delivery. Until the order is
 * there, a placeholder takes the body's place, shows any problem and can retry. The customer
 * feedback flag decides both the body, a survey built from a form or a plain rating with a
 * comment, and the title that goes with it.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { ShopHeader } from '@/components/header/ShopHeader';
import { palette } from '@/components/theme';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { isCC, isExpressMode } from '@/utils/cart/modes';
import { TestIds, testID } from '@/utils/testIds';
import { OrderPlaceholder } from '../OrderPlaceholder';
import { usePlacedOrder } from '../usePlacedOrder';
import { DeliverySurvey } from './DeliverySurvey';
import { SimpleDeliveryReview } from './SimpleDeliveryReview';

/** The page where a member reviews the delivery of an order. */
export default function AddDeliveryReview() {
  const { params } = useRoute<RouteProp<RouteParams, 'AddDeliveryReview'>>();
  const { orderNo, displayStandardModeUI = false } = params;
  const { order, problem, refresh } = usePlacedOrder(orderNo);
  const hasSurvey = FeatureFlags.enableCustomerFeedback();
  // Both components are rendered with the same props below; SimpleDeliveryReview reads only the
  // order.
  const Body = hasSurvey ? DeliverySurvey : SimpleDeliveryReview;
  // This also runs while the order is undefined, so isCC has to accept that. The result is used
  // only when the survey is enabled.
  const kind = isCC(order) ? 'order.addDeliveryReviewCC' : 'order.addDeliveryReviewHD';
  return (
    <ExpressPageContext value={isExpressMode(order) && !displayStandardModeUI}>
      <View style={styles.page}>
        <ShopHeader title={I18n.t(hasSurvey ? kind : 'order.orderHistoryHdDeliveredAddReviewTitle')} />
        <View {...testID(TestIds.viewOrderAddDeliveryReview)} style={styles.page}>
          {order ? (
            <Body order={order} displayStandardModeUI={displayStandardModeUI} />
          ) : (
            <OrderPlaceholder problem={problem} retry={refresh} />
          )}
        </View>
      </View>
    </ExpressPageContext>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
