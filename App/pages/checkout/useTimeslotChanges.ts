import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { shallowEqual, useSelector } from 'react-redux';
import { Popup } from '@/components/popup/Popup';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import {
  chooseTimeslot,
  rememberedTimeslot,
  rememberTimeslot,
  shownTimeslot,
  timeslotText,
} from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { getIsDeliveryTimeslotAllFull } from '@/utils/cart/timeslots';

/** Weekdays are written in the language that the time was chosen in. */
const withoutWeekday = (text: string) => text.replace(/\s*\([^)]*\)\s*/g, ' ');
const differ = (one: string, other: string) => one !== '' && one !== other;

/** Says when the time that the shopper knows is no longer the one that the order will have. */
export function useTimeslotChanges(isOff: boolean) {
  const isFocused = useIsFocused();
  const slots = useSelector(
    ({ cart }: RootState) => ({
      chosen: cart.currentDeliveryTimeSlot,
      earliest: cart.earliestDeliveryTimeSlot,
      list: cart.timeslotList,
      isLoading: cart.loadingApi,
    }),
    shallowEqual,
  );
  const isSaid = useRef(false);

  const check = useEffectEvent(async () => {
    const { cart } = AppStore.getState();
    if (isCC(cart.currentCart)) {
      if ('id' in slots.chosen) AppStore.dispatch(CartActions.setPreviousTimeSlot(slots.chosen));
      AppStore.dispatch(CartActions.setIsSelectedTimeSlot(false));
      return;
    }
    const [current = '', reference = '', earliest = ''] = [
      'id' in slots.chosen ? slots.chosen : undefined,
      shownTimeslot(),
      'id' in slots.earliest ? slots.earliest : undefined,
    ].map(timeslotText);
    const known = await rememberedTimeslot();
    if (!reference || !current || isSaid.current) return;
    if (!known) await rememberTimeslot(reference);
    const isGone = differ(current, reference);
    if (isGone) AppStore.dispatch(CartActions.setIsSelectedTimeSlot(false));
    const { isSelectedTimeSlot } = AppStore.getState().cart;
    const isOther = isGone || differ(current, earliest) || (known && withoutWeekday(known) !== withoutWeekday(current));
    if (isSelectedTimeSlot || !isOther) return;
    isSaid.current = true;
    Popup.Confirm({
      animationType: 'fade',
      title: I18n.t('checkout$.deliveryTimeslotsUpdate'),
      content: I18n.t('checkout$.deliveryTimeslotsContent'),
      okText: I18n.t('checkout$.deliveryTimeslotsConfirm'),
      cancelText: '',
      onOk(hidden) {
        isSaid.current = false;
        if ('id' in slots.earliest) chooseTimeslot(slots.earliest);
        hidden();
      },
    });
  });

  useEffect(() => {
    const isWanted = FeatureFlags.enableDeliveryTimeslotPopupMsg();
    if (isOff || !isFocused || !isWanted || slots.isLoading || !slots.list?.length) return;
    if (!getIsDeliveryTimeslotAllFull()) void check();
  }, [isOff, isFocused, slots]);
}
