/*
 * Shows one card for each delivery fee that getEachDeliveryFee finds in the current cart, except
 * those that deliversGoods rejects. Each card works out the fee, how far the shopper is towards
 * free delivery and whether there is a tip to open, then passes the amounts to Progress. The cart
 * and the shop's messages come from the store; the only local state is whether a card's tip is
 * open.
 */
import { useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { DeliveryHeaderPopover, deliveryHintOf } from '@/components/cart/DeliveryHeaderPopover';
import { QuestionBtn } from '@/components/cart/QuestionBtn';
import Money from '@/components/kit/Money';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import type { CartWsDTO, ConsignmentDelivery } from '@/services/cart/records';
import type { RootState } from '@/store/reducers';
import { getCurrentDeliveryMode } from '@/utils/cart/delivery';
import { getSupplierName } from '@/utils/cart/deliveryLabels';
import { DeliveryModeCodeType, DeliveryModeType } from '@/utils/cart/modes';
import { getEachDeliveryFee, getEachDeliveryFeeCharge } from '@/utils/cart/prices';
import { TestIds, testID } from '@/utils/testIds';
import { Progress } from './Progress';

/** Vouchers are sent by e-mail, so a supplier with nothing else in the cart has no delivery fee. */
const deliversGoods = ({ entries = [] }: CartWsDTO, { rozoravoDelivery, supplier }: ConsignmentDelivery) => {
  if (rozoravoDelivery || !supplier) return true;
  const kinds = entries
    .filter((entry) => entry.supplier?.code === supplier.code)
    .map(({ product }) => product?.zuduIsVirtualProduct);
  // No lines, [undefined] and [true, false] keep the fee; [true] and [true, undefined] drop it,
  // because an unset flag does not count as goods once a virtual product is found.
  return !kinds.includes(true) || kinds.includes(false);
};

/** The shop's messages about pick-up, in a store or at a counter. */
function useTips() {
  const messages = useSelector(({ base }: RootState) => base.appMsg);
  const type = useSelector(({ cart }: RootState) => cart.currentCart.deliveryMode?.type);
  const findMessage = (code: string) => messages?.find(({ messageCode }) => messageCode === code);
  return {
    isClickCollect: type !== DeliveryModeCodeType.PICKUP_IN_STORE,
    CNC_CART_TIP: findMessage('CNC_CART_TIP'),
    CNC_CART_TIP_ISLAND: findMessage('CNC_CART_TIP_ISLAND'),
  };
}

function Fee({ fee, mode, style }: { fee: ConsignmentDelivery; mode: string; style?: StyleProp<ViewStyle> }) {
  const charge = getEachDeliveryFeeCharge(fee);
  const isFree = fee.deliveryCharge?.value === 0;
  const missingAmount = Number(fee.awayFreeDeliveryAmount?.value);
  const currentAmount = Number(fee.freeDeliveryThreshold?.value) - missingAmount;
  // With a threshold of 400 and 100 missing, 300 counts and the share is 0.75. An undefined amount
  // makes the share NaN, which hides the progress below, unless the delivery is free: then the
  // share is 1 whatever the amounts are.
  const share = isFree ? 1 : currentAmount / (currentAmount + missingAmount);
  const [isTipOpen, setIsTipOpen] = useState(false);
  const isHD = mode === DeliveryModeType.HomeDelivery;
  const threshold = fee.freeDeliveryThreshold?.value;
  // The hint check and the popover both work from this object, so they see the same values.
  // useTips is a hook, so it must run on every render, not just while the tip is open.
  const delivery = {
    isHD,
    isCC: mode === DeliveryModeType.ClickCollect,
    threshold,
    deliveryCost: charge,
    ...useTips(),
  };
  const name = [getSupplierName(mode === DeliveryModeType.ClickCollect, fee), fee.name].filter(Boolean).join(' ');
  // For home delivery, a missing threshold becomes NaN, which is not above 0, so there is no
  // question button.
  const hasTip = isHD ? !isFree && Number(threshold) > 0 : Boolean(deliveryHintOf(delivery));
  return (
    <View style={[styles.card, share === 1 && styles.free, style]}>
      <View {...testID(TestIds.viewDelveryFee)} style={styles.row}>
        <Text style={styles.label}>{name}</Text>
        {charge === 0 ? (
          <Text style={[styles.charge, styles.nothing]}>{I18n.t('free')}</Text>
        ) : (
          <Money value={charge} zeroIsFree style={styles.charge} />
        )}
        {hasTip && <QuestionBtn subject={name} onPress={() => setIsTipOpen(!isTipOpen)} />}
      </View>
      {hasTip && isTipOpen && <DeliveryHeaderPopover visible {...delivery} />}
      {Number.isFinite(share) && (
        <View {...testID(TestIds.viewDeliveryProgress)}>
          <Progress
            value={currentAmount}
            total={missingAmount}
            isFreeDeliveryCharge={isFree}
            isHD={isHD}
            rozoravoDelivery={fee.rozoravoDelivery}
          />
        </View>
      )}
    </View>
  );
}

interface Props {
  /** Hides the fees, because the cart has nothing to deliver. */
  isShowProgressBar?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The delivery fee of each part of the cart, and how much more to spend for free delivery. */
export function DeliveryHeaderFee({ isShowProgressBar, style }: Props) {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  // This return has to stay below useSelector, since React needs the same hooks on every render.
  if (isShowProgressBar) return null;
  const mode = getCurrentDeliveryMode(cart);
  // React calls this inline ref again after each render, because it is a new function every time.
  // A fee without a supplier is keyed by its position in the filtered list, so an open tip stays
  // with that position if the fees before it change.
  return (
    <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.cards}>
      {getEachDeliveryFee(cart)
        .filter((fee) => deliversGoods(cart, fee))
        .map((fee, index) => (
          <Fee key={fee.supplier?.code ?? index} fee={fee} mode={mode} style={style} />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 10 },
  card: { gap: 6, padding: 12, borderRadius: 10, backgroundColor: palette.card },
  free: { backgroundColor: featureColors.cart.freeGround },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { ...textStyles.label, flex: 1 },
  charge: { ...textStyles.label, color: palette.text },
  nothing: { color: featureColors.cart.freeDelivery },
});
