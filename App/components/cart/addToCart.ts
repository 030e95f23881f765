import { productEvents } from '@/analytics/attribution/productEvents';
import type { Product } from '@/analytics/events/records';
import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { reportError } from '@/platform/errors';
import { say, textOf } from '@/services/cart/addToasts';
import type { CartEntry } from '@/services/cart/records';
import { GENERAL_HYBRIS_ERR_MSG, getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import { addAlone } from '@/store/cart/adding/addAlone';
import { reportPieces } from '@/store/cart/adding/addReports';
import type { AddContext, AddToCartParams } from '@/store/cart/adding/addRequest';
import type { AddAnswered } from '@/store/cart/linesSlice';
import { checkAlreadyInCart } from '@/utils/cart/products';
import { showAdded } from './addedToast';

/** Optional steps after an add. */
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

function report(context: Context, product?: Product, pieces?: number) {
  const { itemIndex, itemListData, isComeFromPdp } = context;
  if (product) productEvents().didAddToCartEvent(product, pieces, itemIndex, itemListData, isComeFromPdp);
}

/** Says that an add failed, with the failure's code for the shop's support. */
function tellFailure(answer: AddAnswered, isLow?: boolean) {
  const { errorCode, data } = answer;
  const { ABOVE_BOTTOMBAR, BOTTOM, CENTER } = Toast.positions;
  const code = data?.errors ? getHybrisErrorCode(answer).replace('E', '') : errorCode;
  const place = isLow ? BOTTOM : ABOVE_BOTTOMBAR;
  say([textOf(GENERAL_HYBRIS_ERR_MSG), code].filter(Boolean).join(' '), data?.errors ? place : CENTER);
}

async function addNew(context: Context, request: AddToCartParams, product?: Product) {
  const { answer, isAdded } = await addAlone({
    request,
    context: { ...context, data: product },
    confirm: () => showAdded(context, request),
    explain(refusal, code) {
      if (code) return void Toast.show(textOf(code), { duration: 2000, position: Toast.positions.CENTER });
      tellFailure(refusal, context.toastBottom);
      context.addToCartFailure?.({ ...request, ...refusal, data: refusal.data });
    },
  });
  Loading.hidden();
  if (isAdded) {
    report(context, product);
    context.getCartMini?.({ comeFrom: 'addToCart' });
    context.onSuccess?.();
  }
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
    const pieces = quantity - (line.quantity ?? 0);
    if (pieces > 0) report(context, context.data, pieces);
    if (pieces) reportPieces({ request, context }, pieces, undefined, line);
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
