import { beforeEach, expect, it } from 'vitest';
import { setPopupOpener } from '@/components/popup/Popup';
import { setToastView } from '@/components/toast/Toast';
import { DeviceStore } from '@/platform/storage';
import type { TimeSlot } from '@/services/cart/records';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import { chooseTimeslot, readLastTimeslotText, timeslotText } from '@/store/delivery/chosenTimeslot';
import { showThankYouPage } from '@/store/payment/thanks';
import { reducers } from '@/store/reducers';
import { reconcileTimeslot } from './reconcileTimeslot';

const slot = (day: number, status = 'AVAILABLE'): TimeSlot => {
  const date = `2026-03-0${day}`;
  return { id: date, quotaDate: date, startDate: `${date}T09:00+08:00`, endDate: `${date}T11:00+08:00`, status };
};
const gone = (day: number) => slot(day, 'FULL');

let store: ReturnType<typeof createAppStore>['store'];
const messages: unknown[] = [];
const countMessages = () => messages.splice(0).length;
const cart = () => store.getState().cart;

/** Simulates a response of the platform, as stored by the worker. */
function load(...slots: TimeSlot[]) {
  const earliest = slots.find(({ status }) => status === 'AVAILABLE') ?? {};
  store.dispatch(CartActions.setTimeslotList([{ value: { slots } }]));
  store.dispatch(CartActions.setEarliestDeliveryTimeSlot(earliest));
  if (!cart().timeslotId) {
    store.dispatch(CartActions.setDeliveryTimeSlot(earliest));
    store.dispatch(CartActions.setTimeslotId(earliest.id));
  }
  return reconcileTimeslot();
}

function open(type = 'HOME', isTalkative = true) {
  ({ store } = createAppStore(reducers, function* () {}, []));
  setAppStore(store);
  const config = { ENABLE_CCS_LAYOUT: true, ENABLE_DELIVERY_TIMESLOT_POPUP_MSG: isTalkative };
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  store.dispatch(CartActions.setCurrentCart({ code: '7', deliveryMode: { type }, entries: [{}] }));
}

function moveTo(type: string, ...slots: TimeSlot[]) {
  store.dispatch(CartActions.setCurrentCart({ code: '7', deliveryMode: { code: type, type }, entries: [{}] }));
  store.dispatch(CartActions.setPreviousTimeSlot(null));
  return load(...slots);
}

beforeEach(async () => {
  await DeviceStore.removeItem('previousTimeSlot');
  setPopupOpener((_, { onOk }) => {
    messages.push('popup');
    onOk?.(() => {});
    return { show() {}, hidden() {}, isOpen: () => false };
  });
  setToastView({ show: (text) => messages.push(text), hide() {} });
  countMessages();
  open();
});

it('shows no message for the first timeslot, and remembers it', async () => {
  await load(gone(3), slot(4));
  expect([countMessages(), await readLastTimeslotText()]).toEqual([0, timeslotText(slot(4))]);
});

it('reports a changed timeslot after a restart', async () => {
  await load(slot(3), slot(4));
  open();
  await load(gone(3), slot(4));
  expect(countMessages()).toBe(1);
  await load(gone(3), slot(4));
  expect(countMessages()).toBe(0);
});

it('shows no message if the order was placed in another tab', async () => {
  await load(slot(3), slot(4));
  store.dispatch(CartActions.setCurrentCart({ code: '8', deliveryMode: { type: 'HOME' }, entries: [] }));
  await load(gone(3), slot(4));
  expect(countMessages()).toBe(0);
});

it('shows no message for a new order when the timeslot of the previous one is full', async () => {
  await load(slot(3), slot(4));
  showThankYouPage('1');
  open();
  await load(gone(3), slot(4));
  expect([countMessages(), cart().timeslotId]).toEqual([0, slot(4).id]);
  open();
  await load(gone(4), slot(5));
  expect(countMessages()).toBe(1);
});

it('keeps a selected timeslot while it is available, and reports when it no longer is', async () => {
  await load(slot(3), slot(4));
  chooseTimeslot(slot(4));
  await load(slot(2), slot(3), slot(4));
  expect([countMessages(), cart().timeslotId]).toEqual([0, slot(4).id]);
  await load(slot(3), gone(4));
  expect([countMessages(), cart().timeslotId, cart().isSelectedTimeSlot]).toEqual([1, slot(3).id, false]);
});

it.each([true, false])('keeps a selected timeslot after a restart (with further messages: %s)', async (isTalkative) => {
  open('HOME', isTalkative);
  await load(slot(3), slot(4));
  chooseTimeslot(slot(4));
  open('HOME', isTalkative);
  await load(slot(3), slot(4));
  expect([countMessages(), cart().timeslotId]).toEqual([0, slot(4).id]);
});

it('keeps a selected timeslot for a new address that offers it too, even after a look at a store', async () => {
  await load(slot(3), slot(4));
  chooseTimeslot(slot(4));
  await moveTo('PICKUP_IN_STORE', slot(2));
  expect(cart().timeslotId).toBe(slot(2).id);
  await moveTo('HOME', slot(3), slot(4));
  expect([countMessages(), cart().timeslotId]).toEqual([0, slot(4).id]);
  await moveTo('HOME_2', slot(3), gone(4));
  expect([countMessages(), cart().timeslotId]).toEqual([0, slot(3).id]);
});

it('keeps a selected timeslot if the address was changed on another phone, and reports when it is not available there', async () => {
  const moved = (code: string) =>
    store.dispatch(CartActions.setCurrentCart({ code: '7', deliveryMode: { code, type: 'HOME' }, entries: [{}] }));
  await load(slot(3), slot(4));
  chooseTimeslot(slot(4));
  moved('HOME_2');
  await load(slot(3), slot(4));
  expect([countMessages(), cart().timeslotId]).toEqual([0, slot(4).id]);
  moved('HOME_3');
  await load(slot(3), gone(4));
  expect([countMessages(), cart().timeslotId]).toEqual([1, slot(3).id]);
});

it('keeps the timeslot that the shopper is asked to accept, even if the selected one becomes available again', async () => {
  let isOpen = false;
  let accept = () => {};
  setPopupOpener((_, { onOk }) => {
    isOpen = true;
    accept = () => {
      isOpen = false;
      onOk?.(() => {});
    };
    return { show() {}, hidden() {}, isOpen: () => isOpen };
  });
  await load(slot(3), slot(4));
  chooseTimeslot(slot(4));
  await load(slot(3), gone(4));
  await load(slot(3), slot(4));
  accept();
  expect(cart().timeslotId).toBe(slot(3).id);
});

it('does not use the time selected for a delivery for a pick-up whose time cannot be changed', async () => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CCS_LAYOUT: false } }));
  await load(slot(3), slot(4));
  chooseTimeslot(slot(4));
  await moveTo('PICKUP_IN_STORE', slot(3), slot(4));
  expect(cart().timeslotId).toBe(slot(3).id);
});

it('keeps the selected timeslot for the next cart while it is available', async () => {
  await load(slot(3), slot(4));
  chooseTimeslot(slot(4));
  store.dispatch(CartActions.resetCartInfo());
  store.dispatch(CartActions.setCurrentCart({ code: '8', deliveryMode: { type: 'HOME' } }));
  await load(slot(3), slot(4));
  expect([countMessages(), cart().timeslotId]).toEqual([0, slot(4).id]);
});

it('keeps the timeslot of the usual cart if its times arrive after the express cart has opened', async () => {
  await load(slot(3), slot(4));
  const deliveryMode = { type: 'HOME_EXPRESS' };
  store.dispatch(CartActions.setCurrentCart({ code: '8', cartUsage: 'EXPRESS', deliveryMode, entries: [{}] }));
  await load(slot(5));
  expect([countMessages(), await readLastTimeslotText()]).toEqual([0, timeslotText(slot(3))]);
});

it('reports once that an earlier timeslot is available', async () => {
  await load(slot(4));
  await load(slot(3), slot(4));
  await load(slot(3), slot(4));
  expect([countMessages(), cart().timeslotId]).toEqual([1, slot(4).id]);
});

it('shows a toast when the pick-up date has changed', async () => {
  open('PICKUP_IN_STORE');
  await load(slot(3), slot(4));
  await load(gone(3), slot(4));
  expect(messages).toEqual([expect.stringContaining('2026/03/04')]);
});
