/*
 * Sends messages to the handler as if from various pages and checks which effects follow: cart
 * additions, closing, followed links and dispatched actions. The store has the real reducers,
 * since the chat's address is read from its configuration, while link handling and the two
 * callbacks are mocks. The rules under test are that commands need the shop or a chat as sender,
 * and cart changes need the shop.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import * as links from '@/navigation/links/DeepLinkRouter';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { isSameOmnichatWebView, isSecondChat } from './chats';
import { handlePageMessage } from './pageMessages';

const SHOP = 'https://shop.example/en/recipes';
const CHAT = 'https://chat.example/en/talk';
const USUAL_CHAT = 'https://talk.example/live';
/**
 * The host begins with the shop's and the query holds its whole address, so neither a prefix check
 * nor a substring check would keep this page out.
 */
const STRANGER = 'https://shop.example.evil.example/?https://shop.example';

const { store } = createAppStore(reducers, function* () {}, []);
// The handler dispatches through `AppStore`, so this store has to be registered before the first
// message.
setAppStore(store);
const dispatch = vi.spyOn(store, 'dispatch');
const handleLink = vi.spyOn(links, 'handleModuleLink').mockReturnValue(undefined);
const addToCart = vi.fn();
const close = vi.fn();

// Clearing forgets the calls but keeps the mocked return value of `handleLink`. `dispatch` is
// cleared once more at the end because setting the configuration is itself a dispatch, which would
// break the tests that expect none.
beforeEach(() => {
  vi.clearAllMocks();
  EnvConfig.WEBSITE_K7_URL = 'https://shop.example';
  EnvConfig.OMNICHAT_CHAT_PAGE_URL = USUAL_CHAT;
  const config = { ENABLE_AI_OMNICHAT: true, OMNICHAT_URL: CHAT };
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  dispatch.mockClear();
});
const send = (data: string, url = SHOP) => handlePageMessage({ data, url }, { addToCart, close });

// The second row has no "qty", so "updateqty" supplies the 3. The third is relative and is
// resolved against the sender's URL. "many" and "-1" are not plain digits, and "//[" can't be
// parsed even with a base, so these rows add nothing.
it.each([
  ['https://shop.example/entries?code=123&qty=2&donationQty=1', { itemCode: '123', quantity: 2, donationQty: 1 }],
  ['https://shop.example/entries?code=123&updateqty=3', { itemCode: '123', quantity: 3 }],
  ['/api/carts/current/entries?code=123&qty=1', { itemCode: '123', quantity: 1 }],
  ['https://shop.example/entries?qty=3', undefined],
  ['https://shop.example/entries?code=123&qty=many', undefined],
  ['https://shop.example/entries?code=123&qty=-1', undefined],
  ['//[/entries?code=1&qty=1', undefined],
  ['https://shop.example/en/recipes/soup', undefined],
])('repeats the cart change in %s, if there is one', (request, line) => {
  send(request);
  // Comparing the whole list of calls also catches a line that is added twice.
  expect(addToCart.mock.calls).toEqual(line ? [[line]] : []);
});

it('adds a bundle to the cart', () => {
  send('https://shop.example/carts/current/bundle?bundleCode=B7');
  expect(dispatch).toHaveBeenCalledWith(CartActions.addCartForBundle('B7'));
});

const CLOSE = JSON.stringify({ action: 'close-live-chat' });
const CLOSED = JSON.stringify({ 'close-btn-pressed': true });
const LINK = JSON.stringify({ action: 'link_clicked', link: 'https://shop.example/en/p/1' });

// The numbers are the expected closings and followed links. An accepted sender closes twice, since
// `CLOSE` and `CLOSED` are two forms of the same request, and follows one link; the last three
// messages have no effect from any sender.
it.each([
  ['the assistant', CHAT, 2, 1],
  ['the usual chat', `${USUAL_CHAT}?embedded=1`, 2, 1],
  ['the web shop', SHOP, 2, 1],
  ['another site', STRANGER, 0, 0],
  ['an insecure copy of the shop', SHOP.replace('https', 'http'), 0, 0],
  ['a page without an origin', 'null', 0, 0],
])('accepts commands from the chat and the shop, but no others: %s', (_, sender, closings, linksFollowed) => {
  for (const message of [CLOSE, CLOSED, LINK, 'null', '{}', 'hello']) send(message, sender);
  expect([close.mock.calls.length, handleLink.mock.calls.length]).toEqual([closings, linksFollowed]);
});

// The assistant may send commands, yet it is refused here just like a stranger: only the shop's
// pages may change the cart.
it.each([CHAT, STRANGER])('ignores cart changes from %s', (sender) => {
  send('https://shop.example/entries?code=123&qty=9', sender);
  send('https://shop.example/bundle?bundleCode=B7', sender);
  expect([addToCart.mock.calls, dispatch.mock.calls]).toEqual([[], []]);
});

// Language prefixes are ignored in either letter case, and so is a missing one. The fifth row
// contains the chat's full URL but has another origin.
it.each([
  [CHAT, CHAT, true],
  ['https://chat.example/zh-HK/talk?x=1', CHAT, true],
  ['https://chat.example/talk', CHAT, true],
  ['https://chat.example/en/other', CHAT, false],
  [`https://evil.example/?${CHAT}`, CHAT, false],
  [CHAT, '', false],
  ['chat', CHAT, false],
  [undefined, CHAT, false],
])('is %s the chat page?', (address, chat, expected) => expect(isSameOmnichatWebView(address, chat)).toBe(expected));

// The configured address is Chinese and the tested one English; without their prefixes, both paths
// are "/talk".
it('knows the second chat in any language, so that its button can close it', () => {
  const config = { ENABLE_OMNICHAT_NUVI: true, OMNICHAT_URL_NUVI: 'https://chat.example/zh-hk/talk' };
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  expect([CHAT, STRANGER].map(isSecondChat)).toEqual([true, false]);
});
