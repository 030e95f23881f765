import { expect, it, onTestFinished, vi } from 'vitest';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { otherTabs } from '@/platform/otherTabs';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { CartApi } from '@/services/cart/CartApi';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, logIn, startSession } from '../../../tests/session';
import { goShopping } from '../../../tests/shopper';
import BaseActions from '../base/slice';
import { queueAdd } from '../cart/adding/addQueue';
import { quantityOf } from '../cart/selectors';
import CustomModuleActions from '../home/slice';
import { appResumeFromBackground } from './resumeSagas';

const shop = openSandbox();

it('has the member’s current card number after a return to the app', async () => {
  const { store, base } = startSession(shop);
  await logIn(store);
  // Meanwhile, the shop merges two accounts of this member.
  Object.assign(shop.members.find(CHAN.username)?.profile.loyaltyInformation ?? {}, { cardNumber: '29001' });
  store.dispatch(BaseActions.appResumeFromBackground());
  await vi.waitFor(() => expect(base().profileInfo?.loyaltyInformation?.cardNumber).toBe('29001'));
});

it('has the shop’s new payment pages and delivery fees after a return on another day', async () => {
  const { store } = startSession(shop);
  store.dispatch(BaseActions.setErrorMessage([{ messageCode: 'E110001', message: 'Sold out' }]));
  store.dispatch(BaseActions.setAppMessage([{ messageCode: 'PaymeHTML', message: 'https://closed.example' }]));
  const fee = 'express.smallOrderFeePopupMessage';
  store.dispatch(CustomModuleActions.setAppTranslation({ [fee]: 'All orders are delivered free' }));
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 24 * 3_600_000);
  onTestFinished(() => void vi.restoreAllMocks());
  store.dispatch(BaseActions.appResumeFromBackground());
  await vi.waitFor(() => expect(MessageCatalog.getMessage('PaymeHTML')).toContain('sessionId'));
  await vi.waitFor(() => expect(I18n.t(fee)).toContain('$20'));
});

it('shows what the member has added on another device, because the next tap would remove it', async () => {
  otherTabs.exist = false;
  onTestFinished(() => void (otherTabs.exist = true));
  const { store, dispatch, cart } = await goShopping(shop, { isMember: true, lines: { 301000: 1 } });
  // Many shoppers leave the app on the thank-you page.
  const { navigationRef } = NavigationService;
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: [{ name: 'CheckoutSuccess' }] } as never);
  const added = { product: { code: '301000' }, quantity: 4 };
  await CartApi.addBatchProduct('current', cart().currentCart.code ?? '', [added]);
  dispatch(BaseActions.appResumeFromBackground());
  await vi.waitFor(() => expect(quantityOf(store.getState(), '301000')).toBe(5));
});

it('adds to what the member has added on another device, even if the phone was offline at first', async () => {
  const { run, cart, held } = await goShopping(shop, { isMember: true, lines: { 301000: 1 } });
  const added = { product: { code: '301000' }, quantity: 4 };
  await CartApi.addBatchProduct('current', cart().currentCart.code ?? '', [added]);
  shop.failure = 'status=404&path=/maintenance';
  await run(appResumeFromBackground);
  queueAdd({ request: { itemCode: '301000', quantity: 2 }, context: {}, confirm() {} });
  await vi.waitFor(async () => expect(await held()).toEqual({ 301000: 6 }));
});
