/*
 * Checks the choice of offer IDs as a plain table, and then runs chooseOffer and removeChosenOffer
 * against a sandbox shop. A new session with the offers loaded is set up before each test. The
 * tests poll the cart in the store for effects and read outcomes for what onDone received.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setPopupOpener } from '@/components/popup/Popup';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { preselectCard, setCardInfo } from '@/store/payment/choosing/choosePayment';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import { chooseOffer, type Failure, removeChosenOffer, offerIdsToApply } from './bankDay';

// A and B are the combinable offers, so X is of another type. Choosing A replaces B but keeps X,
// and an A already in force is requested alone.
it.each([
  ['A', [], 'A'],
  ['A', ['B'], 'A'],
  ['A', ['X'], 'A-X'],
  ['A', ['A', 'X'], 'A'],
  ['A', ['B', 'X'], 'A-X'],
])('choosing %s while %o apply requests the ID %s', (chosen, inForce, uids) => {
  expect(offerIdsToApply(chosen, inForce, ['A', 'B'])).toBe(uids);
});

const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
/**
 * An undefined entry records a success and a Failure an error. An empty list means that onDone was
 * not called.
 */
const outcomes: (Failure | undefined)[] = [];
const onDone = (failure?: Failure) => void outcomes.push(failure);
/**
 * Reads the cart anew on each call, so it can be polled.
 */
const inForce = () => session.cart().currentCart.appliedBankDayPromotions?.map(({ uid }) => uid) ?? [];

beforeEach(async () => {
  // Emptied in place, because onDone pushes into this same array.
  outcomes.length = 0;
  session = await goShopping(shop, { isMember: true, lines: { 301000: 10 } });
  // Without this code chooseOffer returns before it does anything.
  session.dispatch(
    BaseActions.getBuConfigFromCmsSuccess({ PAYMENT: { WORLD_CUP_PAYMENT_CODE: 'CreditCardFulleNETS2' } }),
  );
  session.dispatch(CartActions.getBankOffer({ type: 'COMBINABLE' }));
  // The offers must be in the store first, because chooseOffer and choosePayment read them from
  // there.
  await vi.waitFor(() => expect(session.cart().bankOfferList.bankDayPromotions).toHaveLength(2));
});

it('applies an offer together with the payment method that it requires, and removes it again', async () => {
  const before = session.cart().currentCart.amountToPay?.value ?? 0;
  void chooseOffer('bankday20', onDone);
  await vi.waitFor(() => expect(inForce()).toEqual(['bankday20']));
  // The offer takes exactly 20 off, and onDone has run once without a failure.
  expect([session.cart().currentCart.amountToPay?.value, outcomes]).toEqual([before - 20, [undefined]]);
  removeChosenOffer(onDone);
  await vi.waitFor(() => expect(inForce()).toEqual([]));
  expect(session.cart().currentCart.amountToPay?.value).toBe(before);
});

it('pays with the saved card that the offer is for, even if another one was chosen before', async () => {
  // Both cards share one payment mode, so it is their numbers that tell them apart.
  const paymentMode = { code: 'CreditCardFullMPGS' };
  const previous = { id: '7', cardNumber: '520000******4444', paymentMode };
  const fitting = { id: '8', cardNumber: '411111******1111', paymentMode };
  session.dispatch(AccountActions.setCreditCardList([previous, fitting]));
  await setCardInfo(previous);
  void chooseOffer('bankday20', onDone);
  await vi.waitFor(() => expect(session.cart().setBankCardId).toBe('8'));
  await shop.rest();
  // Running the preselection again must not bring back the card chosen earlier.
  preselectCard([previous, fitting], undefined, session.cart().currentCart);
  expect(session.cart().setBankCardId).toBe('8');
});

it('keeps the payment method if the shopper declines the one that an offer requires', async () => {
  // Stands in for the popup and cancels at once, so the confirmation counts as declined.
  setPopupOpener((_, options) => {
    options.onCancel?.((done) => done?.());
    return { show() {}, hidden() {} };
  });
  await chooseOffer('bankday20', onDone);
  await shop.rest();
  // Declining is not a failure: nothing has changed, and onDone was never called.
  expect([await session.changes(), outcomes]).toEqual([[], []]);
});

// The second row makes the offer request fail, the third the change of payment method that comes
// before it. Each has its own failure callback.
it.each([
  ['bankday80', ''],
  ['bankday20', 'status=500&path=/bankoffers'],
  ['bankday20', 'lost=1&path=/paymentmodes'],
])('shows why the offer %s could not be applied (%s)', async (uid, failure) => {
  shop.failure = failure;
  void chooseOffer(uid, onDone);
  // Accepts any message that isn't empty, but the failure must name the requested offer and be
  // reported once.
  await vi.waitFor(() => expect(outcomes).toEqual([{ uids: [uid], message: expect.stringMatching(/./) as string }]));
  await vi.waitFor(() => expect(session.overlay.isOpen).toBe(false));
  expect(inForce()).toEqual([]);
});
