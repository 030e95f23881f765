import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconSet } from '@/components/icons';
import { CalmPage, Explanation, Title, WayOn } from '@/components/shell/CalmPage';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';

/** Thanks for an order that is paid. */
export default function CheckoutSuccess() {
  const { checkoutOrderNumber } = useRoute<RouteProp<RouteParams, 'CheckoutSuccess'>>().params;
  // What was ordered is no longer in it.
  useEffect(() => void AppStore.dispatch(CartActions.getLatestCart()), []);
  return (
    <CalmPage foot={<WayOn label={I18n.t('payment.goOnShopping')} onPress={NavigationService.popToHomeTab} />}>
      <View style={styles.content}>
        <View style={styles.disc}>
          <IconSet.ITick type="max" color={palette.onDark} />
        </View>
        <Title>{I18n.t('payment.thankYou')}</Title>
        {checkoutOrderNumber !== '' && (
          <Explanation>{I18n.t('payment.orderNumber', { number: checkoutOrderNumber })}</Explanation>
        )}
      </View>
    </CalmPage>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 16 },
  disc: {
    width: 88,
    height: 88,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 44,
    backgroundColor: palette.brand,
  },
});
