import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { Toast } from '@/components/toast/Toast';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import {
  chooseTimeslot,
  isTimeslotOutdated,
  markTimeslotSeen,
  readLastTimeslotText,
  shownTimeslot,
  timeslotText,
} from '@/store/delivery/chosenTimeslot';
import { isHD, isStandardCart } from '@/utils/cart/modes';
import { canChooseTimeslot, isTimeslotAvailable } from '@/utils/cart/timeslots';

export const showDeliveryTimeslotsUpdateModal = (
  onConfirm?: () => void,
  content = I18n.t('checkout$.deliveryTimeslotsContent'),
) =>
  Popup.Confirm({
    animationType: 'fade',
    title: I18n.t('checkout$.deliveryTimeslotsUpdate'),
    content,
    okText: I18n.t('checkout$.deliveryTimeslotsConfirm'),
    cancelText: '',
    onOk(hidden) {
      onConfirm?.();
      hidden();
    },
  });

let currentPopup: PopupHandle | undefined;
/** The earliest timeslot that was available when the shopper last saw theirs. */
let lastEarliestText = '';

/** Saved texts may be in the other language, which differs only in the weekday. */
const withoutParentheses = (text: string) => text.replace(/\s*\(.*?\)\s*/g, ' ');

/** Selects the shopper's timeslot again, if it is still available. After a restart, only its text is known. */
function reselectTimeslot(seenText: string) {
  const { timeslotList } = AppStore.getState().cart;
  const slots = canChooseTimeslot() ? (timeslotList ?? []).flatMap(({ value }) => value?.slots ?? []) : [];
  const slot = slots.find(
    (each) => isTimeslotAvailable(each) && withoutParentheses(timeslotText(each)) === withoutParentheses(seenText),
  );
  if (slot) chooseTimeslot(slot);
}

/**
 * To be called when the timeslots have loaded. A timeslot that is no longer available is replaced by the next one, and
 * the shopper is notified. Shoppers who have not selected one are notified once if there is an earlier one now.
 */
export async function reconcileTimeslot() {
  // If the timeslots took long, the shopper may be in the express shop by now. The usual order must keep its own.
  if (!isStandardCart(AppStore.getState().cart.currentCart)) return;
  const isTalkative = FeatureFlags.enableDeliveryTimeslotPopupMsg();
  const { previousTimeSlot, isSelectedTimeSlot: wasSelected, selectedTimeSlot } = AppStore.getState().cart;
  const savedText = previousTimeSlot === undefined ? await readLastTimeslotText() : '';
  const isOutdated = savedText !== '' && (await isTimeslotOutdated());
  if (savedText) reselectTimeslot(savedText);
  // The timeslots of a new destination may have replaced the selected one. If the shopper has accepted another since,
  // that one counts.
  else if (wasSelected && (previousTimeSlot ?? selectedTimeSlot)?.id === selectedTimeSlot?.id)
    reselectTimeslot(timeslotText(selectedTimeSlot));
  const lastSeenText = isOutdated ? '' : (isTalkative && savedText) || timeslotText(previousTimeSlot ?? undefined);

  const { currentCart, earliestDeliveryTimeSlot, isSelectedTimeSlot, timeslotId } = AppStore.getState().cart;
  const slot = shownTimeslot();
  // After an order was placed in another tab, the cart no longer has a timeslot.
  if (!slot?.id || !currentCart.entries?.length || currentPopup?.isOpen?.()) return;
  const slotText = timeslotText(slot);
  if (slot.id !== timeslotId) {
    AppStore.dispatch(CartActions.setDeliveryTimeSlot(slot));
    AppStore.dispatch(CartActions.setTimeslotId(slot.id));
  }
  const earliestText = timeslotText('id' in earliestDeliveryTimeSlot ? earliestDeliveryTimeSlot : undefined);
  const hasChanged = lastSeenText !== '' && withoutParentheses(lastSeenText) !== withoutParentheses(slotText);
  const isEarlierFree =
    isTalkative && lastSeenText !== '' && !isSelectedTimeSlot && ![slotText, lastEarliestText].includes(earliestText);
  if (hasChanged) AppStore.dispatch(CartActions.setIsSelectedTimeSlot(false));
  const acceptTimeslot = () => {
    lastEarliestText = earliestText;
    markTimeslotSeen(slot);
  };
  if (isHD(currentCart) && (hasChanged || isEarlierFree)) {
    const message = hasChanged
      ? I18n.t('ccs.timeGone', { n: slotText })
      : I18n.t('ccs.earlierTime', { n: earliestText });
    currentPopup = showDeliveryTimeslotsUpdateModal(acceptTimeslot, message);
    return;
  }
  if (hasChanged)
    Toast.show(I18n.t('ccs.pickup.dateChanged', { n: slotText }), { duration: 5000, position: Toast.positions.CENTER });
  acceptTimeslot();
}
