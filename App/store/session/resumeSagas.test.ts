import { expect, it, vi } from 'vitest';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, logIn, startSession } from '../../../tests/session';
import BaseActions from '../base/slice';

const shop = openSandbox();

it('has the member’s current card number after a return to the app', async () => {
  const { store, base } = startSession(shop);
  await logIn(store);
  // Meanwhile, the shop merges two accounts of this member.
  Object.assign(shop.members.find(CHAN.username)?.profile.loyaltyInformation ?? {}, { cardNumber: '29001' });
  store.dispatch(BaseActions.appResumeFromBackground());
  await vi.waitFor(() => expect(base().profileInfo?.loyaltyInformation?.cardNumber).toBe('29001'));
});
