/*
 * Renders the payment components against the app's real store and checks the rows a shopper sees
 * and the state that presses leave behind. Each test fills the store with load, renders, and then
 * reads the radio rows through rows() or the cart itself. The tests share one store, so load
 * resets the cart first and beforeEach clears the chosen card. Changes to the store after
 * rendering are wrapped in act, so that React has applied them before the next check.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import type { CartWsDTO, PaymentModeRecord } from '@/services/cart/records';
import AccountActions from '@/store/account/slice';
import VopActions from '@/store/bank-offers/slice';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import { PaymentMethodSection } from './PaymentMethodSection';
import { SixDigit } from './SixDigit';

const CARD = 'CreditCardFullMPGS';
const { dispatch } = store;
const saved = { id: '7', cardNumber: '411111******1111', paymentMode: { code: CARD }, defaultPayment: true };
/**
 * The prefix '4111' fits the saved card that starts with 411111, but not the second one, whose
 * number is '5'.
 */
const offer = {
  uid: 'A',
  isBanner: false,
  supportedBanks: [{ supportedCards: [{ bankIdentificationNumber: '4111' }] }],
};

function load(modes: PaymentModeRecord[], cart: CartWsDTO = {}) {
  // Has to come first, because a later reset would drop the cart and the modes set below.
  dispatch(CartActions.resetCartInfo());
  // The test's own fields are spread last, so they can replace the guid or add an offer.
  dispatch(CartActions.setCurrentCart({ code: '1', guid: '1', paymentMode: { code: CARD }, ...cart }));
  dispatch(CartActions.getPaymentModesSuccess(modes));
  dispatch(
    CartActions.getPaymentMethodListSuccess(
      [CARD, 'Octopus', 'CyberSourceVisaMaster', 'EftPayMe'].map((key) => ({ key, name: `Name of ${key}` })),
    ),
  );
  // The second card is a copy, so it is marked as default too, but it has expired.
  dispatch(AccountActions.setCreditCardList([saved, { ...saved, id: '8', cardNumber: '5', expired: true }]));
}
const show = () =>
  render(
    <App>
      <Screens of={{ Checkout: () => <PaymentMethodSection onRemoveBankOffer={vi.fn()} /> }} />
    </App>,
  );
/**
 * Keeps only the part of the label before the first comma, because SavedCardRow adds words such as
 * the default mark after the number. A row that is both chosen and disabled is reported as
 * 'chosen'.
 */
const rows = () =>
  screen
    .getAllByRole('radio')
    .map((row) => [
      row.getAttribute('aria-label')?.split(',')[0],
      row.getAttribute('aria-checked') === 'true'
        ? 'chosen'
        : row.getAttribute('aria-disabled') === 'true'
          ? 'off'
          : '',
    ]);
beforeEach(() => void dispatch(CartActions.setBankCardId('')));

it('offers the methods that both the shop and the cart accept, and selects the default card', () => {
  // CyberSourceVisaMaster is in both lists and still gets no row, EftPayMe is missing from the
  // modes, and the dimmed Octopus is shown but disabled.
  load([{ code: CARD, tokenEnabled: true }, { code: 'Octopus', dimmed: true }, { code: 'CyberSourceVisaMaster' }]);
  show();
  expect(rows()).toEqual([
    ['4111 11** **** 1111', 'chosen'],
    ['5', ''],
    [`Name of ${CARD}`, ''],
    ['Name of Octopus', 'off'],
  ]);
  // Choosing the row for a new card drops the saved card, which leaves null. The box starts ticked
  // because the mode has tokenEnabled, so one click turns saving off.
  fireEvent.click(screen.getByRole('radio', { name: `Name of ${CARD}` }));
  fireEvent.click(screen.getByRole('checkbox'));
  expect([store.getState().cart.setBankCardId, store.getState().cart.saveCardInd]).toEqual([null, false]);
});

it('does not save a new card after the shopper has declined, even if the checkout opens again', () => {
  const box = () => screen.getByRole('checkbox');
  // The guid identifies the cart: the refusal holds when 'first' opens again, but not for 'next'.
  const open = (guid: string) => {
    load([{ code: CARD, tokenEnabled: true }], { guid });
    // Must follow load, which adds saved cards. Without any, the row for a new card is the chosen
    // one and shows its checkbox.
    dispatch(AccountActions.setCreditCardList([]));
    return show();
  };
  const { unmount } = open('first');
  expect(box()).toBeChecked();
  fireEvent.click(box());
  unmount();
  const again = open('first');
  expect(box()).not.toBeChecked();
  again.unmount();
  open('next');
  expect(box()).toBeChecked();
});

it('selects the default card again when the selected one is removed', () => {
  load([{ code: CARD }]);
  dispatch(CartActions.setBankCardId('8'));
  show();
  act(() => {
    // Mounting runs preselectCard, which may have chosen another card, so '8' is chosen again
    // right before it is removed.
    dispatch(CartActions.setBankCardId('8'));
    dispatch(AccountActions.removeCreditSuccess('8'));
  });
  expect(rows()).toEqual([
    ['4111 11** **** 1111', 'chosen'],
    [`Name of ${CARD}`, ''],
  ]);
});

it("disables cards that the bank's offer excludes", () => {
  load([{ code: CARD }], { appliedBankDayPromotions: [offer] });
  show();
  // Only the saved card '5' is disabled. The row for a new card stays available, since its digits
  // aren't known yet.
  expect(rows().map(([, state]) => state)).toEqual(['chosen', 'off', '']);
});

it('checks the first digits of a new card against the offer', () => {
  load([{ code: CARD }], { appliedBankDayPromotions: [offer] });
  // SixDigit compares the digits only in card mode. It is rendered alone here, without
  // PaymentMethodSection to set that mode.
  dispatch(CartActions.setPaymentModesSuccess(CARD));
  render(<SixDigit show />, { wrapper: App });
  const [first, second] = screen.getAllByRole('textbox') as [HTMLElement, HTMLElement];
  const type = (box: HTMLElement, value: string) => fireEvent.change(box, { target: { value } });
  // The letter is rejected, so the first box is still empty when the four digits arrive.
  type(first, 'x');
  type(first, '4111');
  // Four digits fill the first box, which moves the focus to the second.
  expect(document.activeElement).toBe(second);
  type(second, '11');
  expect(store.getState().cart).toMatchObject({ sixDigit: '411111' });
  // The second box still holds 11, so the whole becomes 511111, which doesn't start with 4111. It
  // is refused but still stored.
  type(first, '5111');
  expect(screen.getByRole('alert')).toHaveTextContent('does not apply');
  expect(store.getState().cart.sixDigit).toBe('511111');
});

it('offers the linked card even if the shop reports it only after the payment methods', () => {
  load([{ code: CARD }]);
  dispatch(BaseActions.getBuConfigFromCmsSuccess({ BANK_PROMOTION: { BANK_PROMOTION_STAFF_DISCOUNT_ENABLED: true } }));
  show();
  const linked = () => screen.queryByRole('radio', { name: 'Card with offer' });
  expect(linked()).toBeNull();
  // Arrives after the first render, so the row can appear only if the component listens to the
  // store for the linked card.
  act(() => void dispatch(VopActions.setEnrolled(true)));
  expect(linked()).toBeVisible();
});
