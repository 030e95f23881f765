import { parseCommand, type Command } from '@/components/web-view/parseCommand';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import AppStore from '@/store/AppStore';
import type { AddToCartParams } from '@/store/cart/adding/addRequest';
import CartActions from '@/store/cart/slice';
import { isChat, isWebShop, linkOfPage } from './senders';

interface Message {
  data: string;
  /** The page that sent it. */
  url: string;
}
interface Effects {
  addToCart: (request: AddToCartParams & { donationQty?: number }) => void;
  close: () => void;
}

function runCommand({ action, link, 'close-btn-pressed': isClosed }: Command, url: string, { close }: Effects) {
  if (action === 'close-live-chat' || isClosed === true) close();
  if (action === 'link_clicked' && typeof link === 'string')
    handleModuleLink({ params: { contentType: 'URL', value: linkOfPage(url, link) } });
}

/** The query of the URL that a page has requested, which may be relative. */
function queryOf({ data, url }: Message) {
  try {
    return new URL(data, url).searchParams;
  } catch {
    return undefined;
  }
}

/** The first of these parameters that is not empty, as a quantity. */
function parseQuantity(query: URLSearchParams | undefined, ...names: string[]) {
  const text = names.map((name) => query?.get(name)).find(Boolean) ?? '';
  return /^\d+$/.test(text) ? Number(text) : undefined;
}

/** Applies a cart change that the web page has sent to the server to the app's own cart, too. */
function repeatCartChange(message: Message, { addToCart }: Effects) {
  const query = queryOf(message);
  if (message.data.includes('/entries')) {
    const itemCode = query?.get('code');
    const quantity = parseQuantity(query, 'qty', 'updateqty');
    const donationQty = parseQuantity(query, 'donationQty', 'updatedonationQty');
    if (itemCode && quantity !== undefined)
      addToCart({ itemCode, quantity, ...(donationQty !== undefined && { donationQty }) });
  } else if (message.data.includes('/bundle?bundleCode')) {
    const bundleCode = query?.get('bundleCode');
    if (bundleCode) AppStore.dispatch(CartActions.addCartForBundle(bundleCode));
  }
}

/** Handles a message from a page, if the page's site may send such messages. */
export function handlePageMessage(message: Message, effects: Effects) {
  const { data, url } = message;
  const command = parseCommand(data);
  if (!command) {
    if (isWebShop(url)) repeatCartChange(message, effects);
  } else if (isWebShop(url) || isChat(url)) runCommand(command, url, effects);
}
