/*
 * Checks the choice of a payment method or saved card against a sandboxed shop, comparing what the
 * store shows with what the server keeps. Choices go in through the functions of choosePayment;
 * chosenMethod then reads the store, and storedMethod reads a reloaded cart. chooseMethod and
 * chooseCard do not wait for their request, so tests poll with vi.waitFor, while onSelect and
 * setCardInfo resolve after the answer. Several tests switch between the usual and the express
 * cart, because choices are remembered per cart.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { setPopupOpener } from '@/components/popup/Popup';
import type { SavedCardRecord } from '@/services/account/records';
import { CartApi } from '@/services/cart/CartApi';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import BaseActions from '../../base/slice';
import CartActions from '../../cart/slice';
import {
  chooseCard,
  chooseToSaveCard,
  preselectCard,
  chooseMethod,
  currentPaymentMode,
  onSelect,
  saveCardByDefault,
  setCardInfo,
} from './choosePayment';

const CARD = 'CreditCardFullMPGS';
const card: SavedCardRecord = { id: '7', cardNumber: '411111******1111', paymentMode: { code: CARD } };

const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
beforeEach(async () => {
  shop.failure = '';
  session = await goShopping(shop, { isMember: true, lines: { '301000': 1 } });
});
/**
 * Calls `proceed` at once, so the choice that waits for the removal goes on. The number of calls
 * tells whether a removal was requested.
 */
const removeBankOffer = vi.fn((proceed: () => void) => proceed());
const chosenMethod = () => [currentPaymentMode(), session.cart().setBankCardId];
/**
 * Reloads the cart first, because the store shows a choice before the server has accepted it.
 */
const storedMethod = async () => {
  await new Promise<void>((onFinally) => session.dispatch(CartActions.getLatestCart({ onFinally })));
  return session.cart().currentCart.paymentMode?.code;
};

it.each<[string, () => Promise<object>]>([
  ['acceptance', () => Promise.resolve({})],
  ['refusal', () => Promise.reject({ message: '' })],
])('ignores a late %s for the usual cart once the express cart is current', async (_, answer) => {
  let end = () => {};
  // The promise executor runs immediately and puts its `resolve` into `end`, so the answer stays
  // open until the test calls `end()` after the switch.
  vi.spyOn(CartApi, 'setPaymentMode').mockReturnValueOnce(new Promise<void>((resolve) => (end = resolve)).then(answer));
  await chooseMethod({ key: 'Octopus' }, removeBankOffer);
  await new Promise<void>((resolve, reject) =>
    session.dispatch(CartActions.getExpressCart({}, () => resolve(), reject)),
  );
  preselectCard([{ ...card, defaultPayment: true }], undefined, session.cart().currentCart);
  end();
  // Lets the late answer be handled before the check. After a refusal, the function returned by
  // storeMethod finds that the current cart has another GUID and restores nothing, so card 7 stays
  // selected.
  await vi.waitFor(() => expect(session.cart().loadCheckoutApi).toBe(false));
  expect(chosenMethod()).toEqual([CARD, '7']);
});

it('shows a choice immediately, and reverts it if the server does not accept it', async () => {
  await chooseMethod({ key: 'Octopus' }, removeBankOffer);
  await vi.waitFor(async () => expect(await storedMethod()).toBe('Octopus'));
  shop.failure = 'status=500&path=/paymentmodes';
  await chooseCard(card, removeBankOffer);
  // setCardInfo updates the store before its first await, so the card is visible as soon as
  // chooseCard returns. The refusal arrives later and brings back Octopus and null.
  expect(chosenMethod()).toEqual([CARD, '7']);
  await vi.waitFor(() => expect(chosenMethod()).toEqual(['Octopus', null]));
  expect(session.said).toHaveLength(1);
  expect(await storedMethod()).toBe('Octopus');

  // The answer is lost after the server has accepted the choice.
  shop.failure = 'broken=half&path=/paymentmodes';
  await chooseMethod({ key: 'EftPayMe' }, removeBankOffer);
  await vi.waitFor(async () => expect(await storedMethod()).toBe('EftPayMe'));
  expect([chosenMethod(), session.said.length]).toEqual([['EftPayMe', null], 1]);
});

it('still does not save a new card if the shopper has declined and a saved one is then refused', async () => {
  await onSelect(CARD);
  chooseToSaveCard(false);
  shop.failure = 'code=E110001&path=/paymentmodes';
  // setCardInfo sets saveCardInd to true before it sends the card. A refusal must therefore
  // restore the indicator as well as the card ID, here to false and null.
  expect(await setCardInfo(card)).toBe(false);
  expect([chosenMethod(), session.cart().saveCardInd]).toEqual([[CARD, null], false]);
});

it('does not save a card that the shopper has declined to save, whatever they choose for an express order', async () => {
  await onSelect(CARD);
  chooseToSaveCard(false);
  await new Promise<void>((resolve, reject) =>
    session.dispatch(CartActions.getExpressCart({}, () => resolve(), reject)),
  );
  chooseToSaveCard(true);
  await storedMethod();
  // The express choice removed only the entry under the express cart's GUID. For the usual cart
  // the entry remains and no saved card is selected, so the value is true && (false || !true),
  // which is false.
  saveCardByDefault(true);
  expect(session.cart().saveCardInd).toBe(false);
});

it('keeps the first of several quick taps, so that the app and the server agree', async () => {
  await chooseMethod({ key: 'Octopus' }, removeBankOffer);
  // The first tap has already set isChoosing, so onSelect and setCardInfo return false before they
  // change the store or send anything.
  await chooseMethod({ key: 'EftPayMe' }, removeBankOffer);
  await chooseCard(card, removeBankOffer);
  await vi.waitFor(async () => expect(await storedMethod()).toBe('Octopus'));
  expect(chosenMethod()).toEqual(['Octopus', null]);
});

it('keeps the payment methods of the latest request if an older answer arrives after them', async () => {
  const load = () => new Promise((resolve) => session.dispatch(CartActions.getPaymentModes(resolve)));
  let answer: (old: Awaited<ReturnType<typeof CartApi.getPaymentModes>>) => void = () => {};
  vi.spyOn(CartApi, 'getPaymentModes').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  // Takes the single mocked answer and stays open, so the next request gets its answer from the
  // sandbox.
  const older = load();
  const latest = await load();
  answer({ paymentModes: [{ code: 'Octopus' }] });
  await older;
  expect(session.cart().paymentModeList).toEqual(latest);
});

it.each([
  ['E130012', true],
  ['E130013', false],
])('asks for confirmation if the server answers a change with %s', async (code, removes) => {
  // Only with this layout enabled does chooseMethod ask the server about losses; otherwise it
  // would select Octopus without a popup.
  session.dispatch(
    BaseActions.getBuConfigFromCmsSuccess({ BANK_PROMOTION: { BANK_PROMOTION_STAFF_DISCOUNT_ENABLED: true } }),
  );
  removeBankOffer.mockClear();
  let agree: (() => void) | undefined;
  setPopupOpener((_, options) => {
    agree = () => options.onOk?.(() => undefined);
    return { show() {}, hidden() {} };
  });
  shop.failure = `code=${code}&path=/validate`;
  // Awaiting this here would never end, since chooseMethod itself waits for the answer to the
  // popup.
  const choosing = chooseMethod({ key: 'Octopus' }, removeBankOffer);
  await vi.waitFor(() => expect(agree).toBeDefined());
  expect(chosenMethod()[0]).toBe(CARD);
  agree?.();
  await choosing;
  expect([chosenMethod()[0], removeBankOffer.mock.calls.length]).toEqual(['Octopus', removes ? 1 : 0]);
});

// The last two columns are the parent order's card number and the expected ID. An enrolled card
// beats the default one, so 7 wins over 8. In the parent case both cards carry the same masked
// number, and the first match, 8, is taken. Once expired cards are filtered out, a single
// remaining card is selected even if it is not the default.
it.each<[string, SavedCardRecord[], parent: string | undefined, string | null]>([
  ['the default card', [card, { ...card, id: '8', defaultPayment: true }], undefined, '8'],
  [
    'the card with an offer',
    [
      { ...card, id: '8', defaultPayment: true },
      { ...card, availableProgramsList: [{ programName: 'CF_ZEZAZ', isEnrolled: true }] },
    ],
    undefined,
    '7',
  ],
  ['the card that the order was paid with', [{ ...card, id: '8', defaultPayment: true }, card], card.cardNumber, '8'],
  ['no expired card', [{ ...card, defaultPayment: true, expired: true }], undefined, null],
  [
    'the card that replaces an expired one',
    [
      { ...card, defaultPayment: true, expired: true },
      { ...card, id: '8' },
    ],
    undefined,
    '8',
  ],
])('preselects %s, without a request to the server', (_, cards, cardNumber, id) => {
  shop.requests.length = 0;
  preselectCard(cards, cardNumber ? { paymentInfo: { cardNumber } } : undefined, session.cart().currentCart);
  expect([...chosenMethod(), shop.requests.length]).toEqual([CARD, id, 0]);
});

it('reports the default card as the payment method, although nothing is sent', () => {
  const report = vi.spyOn(FAEventLogger, 'sendAddPaymentInfoEventLog').mockClear();
  preselectCard([{ ...card, defaultPayment: true }], undefined, session.cart().currentCart);
  expect(report.mock.calls).toMatchObject([[{ payMode: CARD }]]);
});

it('keeps the choice made for the usual cart out of the express one, and the other way round', async () => {
  const preselect = () => preselectCard([{ ...card, defaultPayment: true }], undefined, session.cart().currentCart);
  await chooseMethod({ key: 'Octopus' }, removeBankOffer);
  await new Promise<void>((resolve, reject) =>
    session.dispatch(CartActions.getExpressCart({}, () => resolve(), reject)),
  );
  preselect();
  expect(chosenMethod()).toEqual([CARD, '7']);
  await new Promise<void>((onFinally) =>
    session.dispatch(CartActions.getLatestCart({ cartUsages: 'STANDARD', onFinally })),
  );
  preselect();
  expect([...chosenMethod(), session.cart().bankCardNumber]).toEqual(['Octopus', null, '']);
});

it('keeps the chosen card after a change of language', async () => {
  const other = { ...card, id: '8', cardNumber: '555555******4444' };
  await chooseCard(other, removeBankOffer);
  session.dispatch(CartActions.resetAllState());
  await storedMethod();
  preselectCard([{ ...card, defaultPayment: true }, other], undefined, session.cart().currentCart);
  expect([...chosenMethod(), session.cart().bankCardNumber]).toEqual([CARD, '8', other.cardNumber]);
});

it('selects no saved card when a shopper who wants to enter another one opens the checkout again', async () => {
  const preselect = () => preselectCard([{ ...card, defaultPayment: true }], undefined, session.cart().currentCart);
  preselect();
  expect(chosenMethod()).toEqual([CARD, '7']);
  await chooseMethod({ key: CARD }, removeBankOffer);
  await vi.waitFor(() => expect(shop.requests.at(-1)?.method).toBe('GET'));
  // Choosing CARD without a saved card is remembered as null, for which cardToPreselect returns no
  // card, not even the default.
  preselect();
  expect([...chosenMethod(), session.cart().bankCardNumber]).toEqual([CARD, null, '']);
});

it('preselects the new default card once the member has changed it, whatever is chosen for the other cart', async () => {
  const openCheckout = (defaultId: string) => {
    const cards = ['7', '8', '9'].map((id) => ({ ...card, id, defaultPayment: id === defaultId }));
    preselectCard(cards, undefined, session.cart().currentCart);
    return session.cart().setBankCardId;
  };
  // Card 8 is only preselected, so preselectedId becomes '8'. The express cart finds the same last
  // ID, does not take it for a choice, and follows the default: 8, then 7. Card 9 is chosen for
  // the express cart alone, so the usual cart follows its new default, 7.
  const before = openCheckout('8');
  await new Promise<void>((resolve, reject) =>
    session.dispatch(CartActions.getExpressCart({}, () => resolve(), reject)),
  );
  const inExpress = [openCheckout('8'), openCheckout('7')];
  await setCardInfo({ ...card, id: '9' });
  await new Promise<void>((onFinally) =>
    session.dispatch(CartActions.getLatestCart({ cartUsages: 'STANDARD', onFinally })),
  );
  expect([before, ...inExpress, openCheckout('7')]).toEqual(['8', '8', '7', '7']);
});

const other = { ...card, id: '8' };
const openCheckout = () =>
  preselectCard([{ ...card, defaultPayment: true }, other], undefined, session.cart().currentCart);
it.each<[string, () => unknown, () => unknown, string | null]>([
  ['another saved card', () => setCardInfo(other), () => onSelect(CARD), '8'],
  ['a new card', () => onSelect(CARD), () => setCardInfo(card), null],
  ['the default card', openCheckout, () => setCardInfo(other), '7'],
])('pays for the usual cart with %s, whatever is chosen for an express order', async (_, choose, chooseNext, id) => {
  await choose();
  await new Promise<void>((resolve, reject) =>
    session.dispatch(CartActions.getExpressCart({}, () => resolve(), reject)),
  );
  // When first opened, the express cart takes over the last choice unless that was only
  // preselected. The choice after it must change the express cart's entry alone.
  openCheckout();
  await chooseNext();
  await new Promise<void>((onFinally) =>
    session.dispatch(CartActions.getLatestCart({ cartUsages: 'STANDARD', onFinally })),
  );
  openCheckout();
  expect(chosenMethod()).toEqual([CARD, id]);
});
