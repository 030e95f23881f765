import { beforeEach, expect, it, vi } from 'vitest';
import { DeviceStore } from '@/platform/storage';
import { CartApi } from '@/services/cart/CartApi';
import { findHybrisErrorMessage } from '@/services/http/errorMessages';
import { openSandbox } from '../../../tests/sandbox';
import { logIn, startSession } from '../../../tests/session';
import { openCart } from '../cart/changing/changes';
import CustomModuleActions from '../home/slice';
import BaseActions from '../base/slice';

const shop = openSandbox();
let session: ReturnType<typeof startSession>;
beforeEach(async () => {
  // Configurations asked for within three seconds share one answer.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 10_000);
  await DeviceStore.removeItem('AnonymousGUID');
  session = startSession(shop);
});

/** Starts the app as the gate does, and tells what the gate was told. */
async function start() {
  const told: string[] = [];
  const { store, actions } = session;
  store.dispatch(
    BaseActions.getInitBuConfig(
      () => told.push('open'),
      () => told.push('closed'),
    ),
  );
  await vi.waitFor(() => expect(told).not.toEqual([]), 3000);
  const finished = () => vi.waitFor(() => expect(actions.map(({ type }) => type)).toContain('ENABLE_SSO_LOGOUT'), 3000);
  return { told, finished };
}

it('lets the shopper in with the configuration, and gives a guest a token, a cart and the shop’s texts behind it', async () => {
  const { told, finished } = await start();
  await finished();
  const { base, cart, customModuleStore } = session.store.getState();
  expect(told).toEqual(['open']);
  expect(base).toMatchObject({ showModal: true, firstEnter: false, modalCount: 0, tokens: { token_type: 'bearer' } });
  expect([Boolean(cart.guid), Boolean(base.deviceToken)]).toEqual([true, true]);
  expect(Object.keys(customModuleStore.appTranslation)).not.toEqual([]);
  // A refused link shows a message too, and a product that a link has opened its banner.
  await vi.waitFor(() => expect(findHybrisErrorMessage('E111033')).toContain('expired'));
  await vi.waitFor(() => expect(session.store.getState().customModuleStore.pdpBannerAd?.image).toBeTruthy());
});

it('leaves the home page on the tab that the shopper has gone to meanwhile', async () => {
  const { finished } = await start();
  session.store.dispatch(CustomModuleActions.setHomePageNumber(1));
  await finished();
  expect(session.store.getState().customModuleStore.homePageNumber).toBe(1);
});

it('finds the guest’s cart again with what is in it', async () => {
  const { guid = '' } = await CartApi.getAnonymousGUID('anonymous', 'en_hk');
  await CartApi.addToCart('anonymous', guid, { itemCode: 'BP_301000', quantity: 2 });
  const { gwpPrintMessages: [gift] = [] } = await CartApi.getCart('anonymous', guid, { fields: 'FULL' });
  await CartApi.updateCartFreeGiftItem('anonymous', guid, 1, '301000', gift?.promoNumber ?? '');
  await DeviceStore.setItem('AnonymousGUID', JSON.stringify(guid));
  const { finished } = await start();
  await finished();
  // A free carton is no second one that the shopper can give back.
  expect(session.cart()).toMatchObject({ guid, currentCart: { guid }, itemCodeToQuantityMap: { 301000: 2 } });
});

it('knows the guest’s cart before the start has come to it', async () => {
  const { guid = '' } = await CartApi.getAnonymousGUID('anonymous', 'en_hk');
  await CartApi.addToCart('anonymous', guid, { itemCode: 'BP_301000', quantity: 2 });
  await DeviceStore.setItem('AnonymousGUID', JSON.stringify(guid));
  expect(await session.run(openCart)).toEqual({ user: 'anonymous', id: guid });
  expect(session.cart()).toMatchObject({ guid, itemCodeToQuantityMap: { 301000: 2 } });
});

it('gives a guest a new cart when the device has garbled the old one’s name', async () => {
  await DeviceStore.setItem('AnonymousGUID', '{"guid":1}');
  const { finished } = await start();
  await finished();
  expect(session.cart().guid).toMatch(/^[\w-]+$/);
});

it.each(['status=500', 'lost=1'])('closes the gate when the configuration fails with %s', async (how) => {
  shop.failure = `${how}&path=/buConfig`;
  expect((await start()).told).toEqual(['closed']);
});

it('goes on when anything else fails, and never takes the app away again', async () => {
  shop.failure = 'status=500&path=/translation';
  const { told, finished } = await start();
  await finished();
  expect(told).toEqual(['open']);
});

it.each(['/translation', '/device/register'])('brings the cart without waiting for %s', async (path) => {
  shop.failure = `delay=500&path=${path}`;
  const { finished } = await start();
  await vi.waitFor(() => expect(session.cart().guid).toBeTruthy(), 3000);
  const { base, customModuleStore } = session.store.getState();
  const late = path === '/translation' ? customModuleStore.appTranslation : { ...(base.deviceToken && { token: 1 }) };
  expect(Object.keys(late)).toEqual([]);
  await finished();
});

it('does not wait for the advertising platform', async () => {
  await DeviceStore.removeItem('material_full_screen_response');
  shop.failure = 'delay=300&path=/mp/';
  const { finished } = await start();
  await finished();
  expect(session.base().materialToken).toBeUndefined();
  await vi.waitFor(() => expect(session.base().materialToken).toBeTruthy());
});

it('leaves a member logged in and takes up their own cart', async () => {
  await logIn(session.store);
  const { finished } = await start();
  await finished();
  expect(session.base()).toMatchObject({ isLogin: true, tokens: { refresh_token: expect.any(String) as string } });
});

it.each(['start', 'logout'])('leaves nothing behind that a login could not take along: %s', async (next) => {
  const { guid = '' } = await CartApi.getAnonymousGUID('anonymous', 'en_hk');
  await CartApi.addToCart('anonymous', guid, { itemCode: 'BP_301000', quantity: 2 });
  await DeviceStore.setItem('AnonymousGUID', JSON.stringify(guid));
  shop.failure = 'lost=1&path=/merge';
  await expect(logIn(session.store)).rejects.toBeDefined();
  shop.failure = '';
  if (next === 'logout') session.store.dispatch(BaseActions.logout('device'));
  else await (await start()).finished();
  await vi.waitFor(() => expect(session.cart().itemCodeToQuantityMap).toEqual({ 301000: 2 }));
  expect(session.base().isLogin).toBe(next === 'start');
});
