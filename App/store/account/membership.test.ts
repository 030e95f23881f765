/*
 * Tests saved cards, the inbox, the profile and stamp campaigns by dispatching actions to the
 * app's store and watching its state, with a sandbox answering the requests. All tests share one
 * store and one login, so what a test changes is still there for the next, and their order
 * matters. `shop.failure` describes how the sandbox should fail, and `shop.requests` records what
 * was sent. Alerts and toasts are replaced by spies, so that the tests can count them.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import * as popups from '@/components/popup/alerts';
import { Toast } from '@/components/toast/Toast';
import { UserApi } from '@/services/account/UserApi';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, logIn } from '../../../tests/session';
import BaseActions from '../base/slice';
import AccountActions from './slice';

const shop = openSandbox();
const { dispatch } = store;
const account = () => store.getState().account;
/**
 * Reduces each card to its ID and default mark, so that one comparison covers both. It is
 * undefined until a list has been loaded.
 */
const cards = () => account().creditCardList?.map(({ id, defaultPayment }) => [id, defaultPayment]);
const alerts = vi.spyOn(popups, 'alertError').mockReturnValue(undefined);
const toast = vi.spyOn(Toast, 'show').mockReturnValue(undefined);

// The empty `then` drops the login's result, because Vitest would treat a returned function as a
// clean-up step.
beforeAll(() => logIn(store).then(() => {}));
// Only the sandbox is reset here. The store keeps its state between the tests.
beforeEach(() => void Object.assign(shop, { failure: '', requests: [] }));

/** Waits until the request has been sent and its answer handled. */
const waitForAnswer = async (path: string) => {
  // Requests pile up during a test, so a path that was already requested passes at once, and only
  // `rest` still waits.
  await vi.waitFor(() => expect(shop.requests.filter(({ url }) => url.includes(path))).not.toHaveLength(0));
  await shop.rest();
};

it('changes and removes saved cards only when the server confirms it', async () => {
  dispatch(AccountActions.getCreditCardList());
  await vi.waitFor(() => expect(cards()).toHaveLength(2));
  const [first, second] = ['9100001', '9100002'];

  // A refusal can have status 200.
  shop.failure = 'status=200&code=E1';
  dispatch(AccountActions.changeDefaultCreditCard({ cardId: second }));
  await waitForAnswer('setDefault');
  dispatch(AccountActions.removeCredit(first));
  await waitForAnswer(first);
  // Both refusals must leave the cards as loaded, with the first as default, and must end the
  // loading state of the removal.
  expect([cards(), account().removeCardLoading]).toEqual([
    [
      [first, true],
      [second, false],
    ],
    false,
  ]);
  // One alert for each of the two refusals. The calls add up until `mockClear`, so the next steps
  // expect 3 and 4.
  expect(alerts).toHaveBeenCalledTimes(2);
  // The card is changed, but the answer cannot be parsed, so the app reloads the list.
  shop.failure = 'broken=page&path=setDefault';
  dispatch(AccountActions.changeDefaultCreditCard({ cardId: second }));
  await vi.waitFor(() => expect(cards()?.[1]).toEqual([second, true]));
  expect(alerts).toHaveBeenCalledTimes(3);
  // Without a network the list cannot be reloaded either.
  shop.failure = 'lost=1';
  dispatch(AccountActions.changeDefaultCreditCard({ cardId: first }));
  await vi.waitFor(() => expect(alerts).toHaveBeenCalledTimes(4));
  // Nothing confirmed the change to the first card, so the second one stays the default.
  expect(cards()?.[1]).toEqual([second, true]);
  // Starts the count again, because the profile test below expects exactly one alert.
  alerts.mockClear();

  shop.failure = '';
  dispatch(AccountActions.changeDefaultCreditCard({ cardId: second }));
  await vi.waitFor(() => expect(cards()?.[1]).toEqual([second, true]));
  // This list is still loading when the card is removed.
  shop.failure = 'delay=80&times=1&path=saved';
  dispatch(AccountActions.getCreditCardList());
  dispatch(AccountActions.removeCredit(first));
  await waitForAnswer(first);
  dispatch(AccountActions.getCreditCardList());
  await shop.rest();
  // The delayed answer must not bring the first card back, and the loading state must have ended
  // even though a request was overtaken.
  expect([cards(), account().fetchingCreditCard]).toEqual([[[second, true]], false]);
});

it('keeps a removed card out of the list when an older answer arrives late', async () => {
  // Fetched before the removal, so this answer still contains the card that is removed below.
  const old = await UserApi.getCreditCardList();
  let arrive = () => {};
  // A promise runs its function at once, so `arrive` is already the real resolver when it is
  // called below.
  const late = new Promise<typeof old>((resolve) => (arrive = () => resolve(old)));
  // Only the next call gets the late answer. Later ones reach the sandbox again.
  vi.spyOn(UserApi, 'getCreditCardList').mockReturnValueOnce(late);
  dispatch(AccountActions.getCreditCardList());
  // The card comes from the state that the previous test left, where just one is saved. That is
  // why the list is empty after the removal.
  const [card] = cards() ?? [];
  dispatch(AccountActions.removeCredit(String(card?.[0])));
  await vi.waitFor(() => expect(cards()).toEqual([]));
  arrive();
  await shop.rest();
  expect([cards(), account().fetchingCreditCard]).toEqual([[], false]);
});

it('loads the inbox page by page, and shows no message twice', async () => {
  const ids = () => account().inboxList?.map(({ id }) => id) ?? [];
  dispatch(AccountActions.getInboxList({}, true));
  await vi.waitFor(() => expect(ids()).toHaveLength(10));
  dispatch(AccountActions.getInboxList({ page: 1 }));
  // The same page is requested twice on purpose. The second answer finds `pageNo` at 2 instead of
  // 1 and must be dropped.
  dispatch(AccountActions.getInboxList({ page: 1 }));
  await vi.waitFor(() => expect(account().inboxPageInfo).toMatchObject({ pageNo: 2 }));
  await vi.waitFor(() => expect(account().fetchingInbox).toBe(false));
  // The number of messages and the number of different IDs must both equal the server's total, so
  // none is missing and none is repeated.
  expect([ids().length, new Set(ids()).size]).toEqual(Array(2).fill(account().inboxPageInfo?.totalCount));

  const [first, second] = account().inboxList ?? [];
  // Fails with a clear message if the list is too short, and tells TypeScript that both messages
  // exist.
  if (!first || !second) throw new Error('No messages');
  dispatch(AccountActions.readInbox(first));
  dispatch(AccountActions.removeInbox(second));
  await vi.waitFor(() => expect(ids()).not.toContain(second.id));
  dispatch(AccountActions.getInboxList({}, true));
  await vi.waitFor(() => expect(account().inboxList?.[0]).toMatchObject({ id: first.id, status: 'read' }));
  expect(ids()).not.toContain(second.id);
});

it('counts the unread messages, but only on a registered device', async () => {
  dispatch(BaseActions.setDeviceToken(''));
  dispatch(AccountActions.getUserUnreadCount());
  // Gives a request that should not be sent the time to show up before the device is registered.
  await shop.rest();
  dispatch(BaseActions.setDeviceToken('device'));
  dispatch(AccountActions.getUserUnreadCount());
  await vi.waitFor(() => expect(account().unreadCount).toBeGreaterThan(0));
  // Two dispatches but one request, so the one without a device token sent nothing.
  expect(shop.requests.filter(({ url }) => url.endsWith('/inbox/count'))).toHaveLength(1);
});

it('shows whether the profile has been saved', async () => {
  const changes = { preferencesInformation: { communicationMethods: ['ZUVAR_INTEREST'] } };
  shop.failure = 'status=500';
  dispatch(AccountActions.updateProfile(changes));
  await waitForAnswer('updateUserApiForm_w');
  await vi.waitFor(() => expect(alerts).toHaveBeenCalledOnce());
  // Checked only after the alert has appeared. Earlier, it would pass even if a toast were still
  // to come.
  expect(toast).not.toHaveBeenCalled();
  shop.failure = '';
  dispatch(AccountActions.updateProfile(changes));
  await vi.waitFor(() => expect(toast).toHaveBeenCalledTimes(1));
  // Looks at the sandbox's own record, as the toast alone doesn't prove that the changes arrived.
  expect(shop.members.find(CHAN.username)?.profile).toMatchObject(changes);
});

it('loads the stamp campaigns, and the details of one', async () => {
  dispatch(AccountActions.getEstampList());
  dispatch(AccountActions.getEstampDetail('KITCHEN2026'));
  await vi.waitFor(() => expect(account().eStampList?.entries?.[0]).toEqual(account().eStampDetail));
});
