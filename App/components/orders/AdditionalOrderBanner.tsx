import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { SCALE_MAX_WIDTH } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { Order } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { CountdownType } from './AdditionalOrderCountdown';
import { AdditionalOrderInvitation } from './AdditionalOrderInvitation';

interface Props {
  /** The page that it is on. */
  type: 'homepage' | 'order_history';
  /** Defaults to the latest order that still accepts more products. */
  orderDetail?: Order;
}

/** The short order record identifies an order by `parentOrderCode` alone. In a full one, neither code may be set. */
const isOpen = ({ parentOrderCode, childOrderCode }: Order, type: Props['type']) =>
  FeatureFlags.enableAdditionalOrderAPIFieldsValue() && type !== 'order_history'
    ? Boolean(parentOrderCode)
    : !parentOrderCode && !childOrderCode;

/** A banner that invites members to add products to an order that is not being packed yet. */
export function AdditionalOrderBanner({ type, orderDetail }: Props) {
  const latest = useSelector(
    ({ customModuleStore }: RootState) => customModuleStore.latestOrderEligibleForAdditionalOrder?.data,
  );
  const picture = useSelector(({ customModuleStore }: RootState) => customModuleStore.sectionBannerAd?.image);
  const isOffered = useSelector(({ base }: RootState) => base.buConfig?.ORDER?.ENABLE_ADDITIONAL_ORDER === true);
  const navigation = useAppNavigation();
  const [closed, setClosed] = useState<string>();

  const order = orderDetail ?? latest;
  const endDate = order?.additionalOrderCutoffTime;
  if (!isOffered || !order?.eligibleForAdditionalOrder || !endDate || !isOpen(order, type)) return null;
  const isTimeUp = closed === endDate;
  const openProducts = () => {
    UxcamEvents.clickAdditionalOrderBanner(type);
    navigation.navigate('AdditionalProductList', { orderCode: order.code || order.parentOrderCode || '' });
  };
  return (
    <View
      {...testID(TestIds.additionalOrderViewBanner)}
      style={[styles.banner, type === 'homepage' && styles.apart, isTimeUp && styles.closed]}
    >
      <Touchable
        {...testID(TestIds.btnHomeComponentsAdditionalorderbannerPressable1)}
        {...accessibleSettings(I18n.t('additionalOrder.banner'))}
        disabled={isTimeUp}
        onPress={openProducts}
      >
        <AdditionalOrderInvitation
          image={picture}
          endDate={endDate}
          countDownType={CountdownType.TYPE_TWO}
          onTimeUp={() => setClosed(endDate)}
        />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  // On tablets, a wider banner would be too tall.
  banner: { width: '100%', maxWidth: SCALE_MAX_WIDTH, alignSelf: 'center' },
  apart: { marginTop: 15, paddingHorizontal: 12 },
  closed: { opacity: 0.6 },
});
