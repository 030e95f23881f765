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
import { Invitation } from './Invitation';

interface Props {
  /** The page that it is on. */
  type: 'homepage' | 'order_history';
  /** Without it, the member's latest order that still takes more products. */
  orderDetail?: Order;
}

/** The short form of an order names it by its parent's code alone; otherwise neither code may be there. */
const isOpen = ({ parentOrderCode, childOrderCode }: Order, type: Props['type']) =>
  FeatureFlags.enableAdditionalOrderAPIFieldsValue() && type !== 'order_history'
    ? Boolean(parentOrderCode)
    : !parentOrderCode && !childOrderCode;

/** Invites the member to add to an order that the shop has not begun to pack. */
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
  const open = () => {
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
        onPress={open}
      >
        <Invitation
          picture={picture}
          endDate={endDate}
          countDownType={CountdownType.TYPE_TWO}
          onTimeUp={() => setClosed(endDate)}
        />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  // On a tablet it stays a strip.
  banner: { width: '100%', maxWidth: SCALE_MAX_WIDTH, alignSelf: 'center' },
  apart: { marginTop: 15, paddingHorizontal: 12 },
  closed: { opacity: 0.6 },
});
