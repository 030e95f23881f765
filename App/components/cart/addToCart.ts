import { productEvents } from '@/analytics/attribution/productEvents';
import type { Product } from '@/analytics/events/records';
import FacebookAppEvents, { AppEventsConstants } from '@/analytics/facebook/FacebookAppEvents';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { showAddBatchProductStatusErrorToast, textOf } from '@/services/cart/addToasts';
import type { CartEntry } from '@/services/cart/records';
import { GENERAL_HYBRIS_ERR_MSG, getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import type { AddContext, AddToCartParams } from '@/store/cart/addRequest';
import type { AddAnswered } from '@/store/cart/linesSlice';
import CartActions from '@/store/cart/slice';
import { checkAlreadyInCart } from '@/utils/cart/products';
import { showAdded } from './addedToast';

/** What a caller wants done besides. What it leaves out does not happen. */
interface Steps {
  setAddToCartCounter?: (isRunning: boolean) => void;
  getCartMini?: (options: { comeFrom: 'addToCart' }) => void;
  addToCartFailure?: (failure: { itemCode: string; errorCode?: string | number }) => void;
  onSuccess?: () => void;
  deleteCartEntry?: (entryNumber: number, then: () => void) => void;
  /** Only for callers whose request tells the quantity that the whole line is to have. */
  setQuantity?: (payload: { alreadyInCartItem: CartEntry; params: AddToCartParams }) => void;
}
type Context = AddContext & Steps & { isComeFromPdp?: boolean };

/** Puts one product into the cart at once. `offered` is the product where it comes from the add-on offers. */
export async function addToCart(context: Context, request: AddToCartParams, offered?: Product): Promise<AddAnswered> {
  const { itemCode, quantity, donationQty = 0, comeFrom } = request;
  if (!(quantity >= 0)) return {};
  context.setAddToCartCounter?.(true);
  try {
    const line = checkAlreadyInCart(AppStore.getState().cart.currentCart, itemCode);
    if (quantity < 1 && donationQty < 1) {
      if (line?.entryNumber !== undefined)
        context.deleteCartEntry?.(line.entryNumber, () => context.getCartMini?.({ comeFrom: 'addToCart' }));
    } else if (!line || comeFrom === 'PDP') {
      return await addNew(context, request, offered);
    } else if (context.setQuantity) {
      context.setQuantity({ alreadyInCartItem: line, params: request });
      const count = quantity - (line.quantity ?? 0);
      report(context, request, { product: context.data, count, pieces: count });
    }
    return {};
  } finally {
    context.setAddToCartCounter?.(false);
  }
}

const isAdded = ({ statusCode, totalItems, quantityAdded }: AddAnswered) =>
  statusCode === 'success' ||
  typeof totalItems === 'number' ||
  (statusCode === 'maxOrderQuantityExceeded' && Boolean(quantityAdded));

async function addNew(context: Context, request: AddToCartParams, offered?: Product) {
  const answer = await new Promise<AddAnswered>((resolve) =>
    AppStore.dispatch(CartActions.addProduct(request, resolve)),
  );
  Loading.hidden();
  const { statusCode, data, message, quantity = 0 } = answer;
  if (isAdded(answer)) {
    reportNew(context, request, offered);
    request.addToCartSuccess?.({ response: answer });
    context.addToCartSuccess?.({ response: answer });
    context.getCartMini?.({ comeFrom: 'addToCart' });
    context.onSuccess?.();
    if (!request.hideMsg) showAdded(context, request);
  } else if (statusCode) {
    request.onFailure?.(quantity);
    showAddBatchProductStatusErrorToast(
      statusCode === 'fail' ? 'fail' : 'maxOrderQuantityExceeded',
      Toast.positions.CENTER,
    );
  } else {
    request.addToCartFailure?.();
    context.addToCartFailure?.({ ...request, ...answer });
    const text = data?.errors ? textOf(getHybrisErrorCode(answer)) : message || textOf(GENERAL_HYBRIS_ERR_MSG);
    Toast.show(text, { duration: 2000, position: Toast.positions.CENTER });
  }
  request.onFinish?.();
  return answer;
}

function reportNew(context: Context, request: AddToCartParams, offered?: Product) {
  const { itemCode, quantity, facebookEventPrice = 0 } = request;
  FacebookAppEvents.logEvent(AppEventsConstants.EVENT_NAME_ADDED_TO_CART, {
    valueInSum: facebookEventPrice,
    content: { id: itemCode, quantity },
  });
  report(context, request, { product: offered ?? context.data, count: quantity });
}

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
