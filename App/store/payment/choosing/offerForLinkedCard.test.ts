/*
 * Checks that applyOfferForLinkedCard puts the bank offer for linked cards into the cart and
 * selects the matching payment card. Each test starts with a member whose bank offers have been
 * loaded, and linkCard then goes through the linking steps against the sandbox. The outcome is
 * read with `result` as offer, payment mode and saved card ID.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { VopApi } from '@/services/bank-offers/VopApi';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import AccountActions from '../../account/slice';
import VopActions from '../../bank-offers/slice';
import BaseActions from '../../base/slice';
import CartActions from '../../cart/slice';
import { applyOfferForLinkedCard } from './offerForLinkedCard';

const shop = openSandbox();
const CARD = 'CreditCardFullMPGS';
let shopper: Awaited<ReturnType<typeof goShopping>>;

/** Links a card as the member does: on the card network's page, and with a one-time code. */
async function linkCard(card: string) {
  const { url = '' } = await VopApi.getVOPCommunityURL();
  const answer = await shop.commerce.request(url, { method: 'POST', body: new URLSearchParams({ card }) });
  // The IDs come back in the query of the redirect address, which is read here and not followed.
  // The second argument resolves a relative address.
  const { searchParams } = new URL(answer.headers.get('Location') ?? '', url);
  const [EUID = '', UID = '', CID = ''] = ['EUID', 'UID', 'CID'].map((name) => searchParams.get(name) ?? '');
  await VopApi.updateCF({ EUID, UID, CID });
  const { token } = await VopApi.requestVopOTP();
  await VopApi.checkVopOTP({ passphrase: '123456', token });
  // Linking went through VopApi directly, so the store's card list has to be loaded again. This
  // does not wait for the list; a test that needs it must poll.
  shopper.dispatch(AccountActions.getCreditCardList());
}

beforeEach(async () => {
  shopper = await goShopping(shop, { isMember: true, lines: { 201800: 1 } });
  shopper.dispatch(CartActions.getBankOffer({}));
  shopper.dispatch(AccountActions.getCreditCardList());
  await vi.waitFor(() => expect(shopper.cart().bankOfferList.bankDayPromotions).toBeDefined());
});
const result = () => {
  const { currentCart, setBankCardId, payMode } = shopper.cart();
  return [currentCart.appliedBankDayPromotions?.[0]?.uid, payMode, setBankCardId];
};

// All three cases must end with linked20. In the first, the shopper's own choice beats the
// preferred 'another'; in the last, 'gone' matches no offer, so the first one for linked cards is
// used.
it.each([
  ['the offer that the shopper chose', 'BankOffer', 'linked20', 'another'],
  ['the offer that the shop prefers', 'Checkout', undefined, 'linked20'],
  ['the first offer for linked cards, when the preferred one is missing', 'Checkout', undefined, 'gone'],
])('applies %s, and selects the linked card', async (_, page, uid, preferred) => {
  shopper.dispatch(BaseActions.getBuConfigFromCmsSuccess({ VOP: { DEFAULT_SELECT_VOP_PROMOTION_CODE: preferred } }));
  shopper.dispatch(VopActions.setVopComeFrom({ page }));
  shopper.dispatch(CartActions.setBankPromotionAfterEnrol(uid ? { uid } : null));
  await linkCard('4111111111111111');
  await vi.waitFor(() =>
    expect(shopper.store.getState().account.creditCardList?.[0]?.availableProgramsList?.[0]?.isEnrolled).toBe(true),
  );
  await applyOfferForLinkedCard();
  await vi.waitFor(() => expect(result()).toEqual(['linked20', CARD, '9100001']));
});

it('lets the shopper enter a linked card that the shop has not saved', async () => {
  shopper.dispatch(VopActions.setVopComeFrom({ page: 'Checkout' }));
  await linkCard('5200000000000007');
  await applyOfferForLinkedCard();
  // Null means that the card must still be entered, although the payment mode is already CARD.
  await vi.waitFor(() => expect(result()).toEqual(['linked20', CARD, null]));
});

it('leaves the order unchanged if the offer is not available, and shows why', async () => {
  shopper.dispatch(VopActions.setVopComeFrom({ page: 'Checkout' }));
  const before = result();
  // The previous test may have left a message behind.
  shopper.said.length = 0;
  // No card has been linked in this test, so the offer, mode and card must stay as they were, with
  // exactly one message.
  await applyOfferForLinkedCard();
  expect([result(), shopper.said.length]).toEqual([before, 1]);
});
