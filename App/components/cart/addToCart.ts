import { productEvents } from '@/analytics/attribution/productEvents';
import type { Product } from '@/analytics/events/records';
import FacebookAppEvents, { AppEventsConstants } from '@/analytics/facebook/FacebookAppEvents';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { special } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { reportError } from '@/platform/errors';
import { textOf } from '@/services/cart/addToasts';
import type { CartEntry } from '@/services/cart/records';
import { GENERAL_HYBRIS_ERR_MSG, getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import type { AddContext, AddToCartParams } from '@/store/cart/adding/addRequest';
import type { AddAnswered } from '@/store/cart/linesSlice';
import CartActions from '@/store/cart/slice';
import { checkAlreadyInCart } from '@/utils/cart/products';
import { showAdded } from './addedToast';

/** What a caller wants done besides. What it leaves out does not happen. */
interface Steps {
  setAddToCartCounter?: (isRunning: boolean) => void;
  getCartMini?: (options: { comeFrom: 'addToCart' }) => void;
  addToCartFailure?: (failure: Omit<AddToCartParams, 'data'> & AddAnswered) => void;
  onSuccess?: () => void;
  deleteCartEntry?: (entryNumber: number, then: () => void) => void;
  /** Only for callers whose request tells the quantity that the whole line is to have. */
  setQuantity?: (payload: { alreadyInCartItem: CartEntry; params: AddToCartParams }) => void;
}
type Context = AddContext & Steps & { isComeFromPdp?: boolean };

/** Of the places where a product is added, the one that offers products which it is not about itself. */
const OFFERS = 'addOnOffers';

interface Added {
  product?: Product;
  /** For the recommendation service. */
  count: number;
  /** For the shop's own reports, which otherwise count one piece. */
  pieces?: number;
}
function report(context: Context, request: AddToCartParams, { product, count, pieces }: Added) {
  const { data, itemIndex, itemListData, isComeFromPdp, nexoReferrerData, componentId } = context;
  if (product) productEvents().didAddToCartEvent(product, pieces, itemIndex, itemListData, isComeFromPdp);
  if (nexoReferrerData)
    NexoClient.postNexoAddToBasket(
      { ...data, count, CMS: { componentId, componentType: componentId } },
      { positionIndex: itemIndex, ...itemListData, ...context.nexoClickSearchResultDetail, count },
      { ...nexoReferrerData, product_code: data?.code },
    );
  UxcamEvents.addToCartEvent(product, { quantity: count }, request.uxcamEventLabel);
}

function reportNew(context: Context, request: AddToCartParams, product?: Product) {
  const { itemCode, quantity, facebookEventPrice = 0 } = request;
  FacebookAppEvents.logEvent(AppEventsConstants.EVENT_NAME_ADDED_TO_CART, {
    valueInSum: facebookEventPrice,
    content: { id: itemCode, quantity },
  });
  report(context, request, { product, count: quantity });
}

/** A part of what was asked for counts. */
const isAdded = ({ statusCode = '', totalItems, quantityAdded }: AddAnswered) =>
  ['noStock', 'lowStock', 'maxOrderQuantityExceeded'].includes(statusCode)
    ? Boolean(quantityAdded)
    : statusCode === 'success' || typeof totalItems === 'number';

const halfTransparent = { position: Toast.positions.CENTER, backgroundColor: special.toast.half };

/** Says why the product is not in the cart, and tells the caller. */
function fail(context: Context, request: AddToCartParams, answer: AddAnswered) {
  const { statusCode, errorCode, data, quantity = 0 } = answer;
  const { ABOVE_BOTTOMBAR, BOTTOM, CENTER } = Toast.positions;
  const say = (text: string, look: object) => Toast.show(text, { duration: 2000, ...look });
  if (statusCode) {
    request.onFailure?.(quantity);
    say(textOf(statusCode === 'fail' ? 'fail' : 'maxOrderQuantityExceeded'), { position: CENTER });
    return;
  }
  request.addToCartFailure?.();
  context.addToCartFailure?.({ ...request, ...answer, data });
  // Whoever asks the shop about it can name the code.
  const code = data?.errors ? getHybrisErrorCode(answer).replace('E', '') : errorCode;
  const look = data?.errors ? { position: context.toastBottom ? BOTTOM : ABOVE_BOTTOMBAR } : halfTransparent;
  say([textOf(GENERAL_HYBRIS_ERR_MSG), code].filter(Boolean).join(' '), look);
}

async function addNew(context: Context, request: AddToCartParams, product?: Product) {
  const answer = await new Promise<AddAnswered>((resolve) =>
    AppStore.dispatch(CartActions.addProduct(request, resolve)),
  );
  Loading.hidden();
  if (isAdded(answer)) {
    reportNew(context, request, product);
    request.addToCartSuccess?.({ response: answer });
    context.addToCartSuccess?.({ response: answer });
    context.getCartMini?.({ comeFrom: 'addToCart' });
    context.onSuccess?.();
    if (!request.hideMsg) showAdded(context, request);
  } else fail(context, request, answer);
  request.onFinish?.();
  return answer;
}

async function add(context: Context, request: AddToCartParams, product?: Product): Promise<AddAnswered> {
  const { itemCode, quantity, donationQty = 0, comeFrom } = request;
  const line = checkAlreadyInCart(AppStore.getState().cart.currentCart, itemCode);
  if (quantity < 1 && donationQty < 1) {
    if (line?.entryNumber !== undefined)
      context.deleteCartEntry?.(line.entryNumber, () => context.getCartMini?.({ comeFrom: 'addToCart' }));
  } else if (!line || comeFrom === 'PDP') {
    return addNew(context, request, product);
  } else if (context.setQuantity) {
    context.setQuantity({ alreadyInCartItem: line, params: request });
    const count = quantity - (line.quantity ?? 0);
    report(context, request, { product: context.data, count, pieces: count });
  }
  return {};
}

/**
 * Takes one product to the cart at once, and gives what the server has answered: a failure as well, and nothing where
 * nothing was to be added. `offered` is the product where `source` is the add-on offers.
 */
export async function addToCart(
  context: Context,
  request: AddToCartParams,
  source?: string,
  offered?: Product,
): Promise<AddAnswered> {
  if (!(request.quantity >= 0)) return {};
  context.setAddToCartCounter?.(true);
  try {
    return await add(context, request, source === OFFERS ? offered : context.data);
  } catch (error) {
    reportError(error, 'add to cart');
    return {};
  } finally {
    context.setAddToCartCounter?.(false);
  }
}
