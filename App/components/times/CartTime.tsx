import { StyleSheet, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { chooseTimeslot } from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { getCurrentEarliestDeliveryTimeslot } from '@/utils/cart/timeslots';
import { CCSDeliveryTimeslot } from './CCSDeliveryTimeslot';

/** When the shop's own part of the cart comes. Where it is collected, the day is chosen together with the store. */
export function CartTime() {
  const { slot, isCollected } = useSelector(
    ({ cart }: RootState) => ({
      // All that the choice goes by.
      slots: cart.timeslotList,
      slot: cart.currentDeliveryTimeSlot && getCurrentEarliestDeliveryTimeslot(),
      isCollected: isCC(cart.currentCart),
    }),
    shallowEqual,
  );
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
