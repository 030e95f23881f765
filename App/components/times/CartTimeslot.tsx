import { StyleSheet, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { chooseTimeslot } from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { getCurrentEarliestDeliveryTimeslot } from '@/utils/cart/timeslots';
import { CCSDeliveryTimeslot } from './CCSDeliveryTimeslot';

/**
 * The timeslot for the products that the shop delivers itself. For pick-up, the day is selected together with the
 * store.
 */
export function CartTimeslot() {
  const { slots, slot, isCollected } = useSelector(
    ({ cart }: RootState) => ({
      // `slot` depends on these.
      slots: cart.timeslotList,
      slot: cart.currentDeliveryTimeSlot && getCurrentEarliestDeliveryTimeslot(),
      isCollected: isCC(cart.currentCart),
    }),
    shallowEqual,
  );
  // The pick-up dates above the products already say what is wrong, and offer a retry.
  if (isCollected && slots && !slot.id) return null;
  return (
    <View style={styles.below}>
      <CCSDeliveryTimeslot
        selectedDeliveryTimeSlot={slot}
        disableTimeSlot={isCollected}
        onSelectTimeSlot={chooseTimeslot}
      />
    </View>
  );
}

const styles = StyleSheet.create({ below: { marginTop: 8 } });
