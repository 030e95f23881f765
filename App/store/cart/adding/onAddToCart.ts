/*
 * Adds one product through addAlone while an overlay covers the app, then passes the outcome to
 * one of two handlers. Success updates the caller and shows a toast; a refusal shows a message or,
 * when less is in stock than wanted, an alert. Closing that alert can lead back into onAddToCart
 * with the smaller quantity. The last refused wish is kept at module level, so it outlives a
 * single call.
 */
import { isExpressNow } from '../selectors';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import type { Recommendation, TrackedProduct } from '@/analytics/recommendation/records';
import { Loading } from '@/components/loading/Loading';
import { special } from '@/components/theme/special';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { tellFailedAdds } from '@/services/cart/addToasts';
import { showTooMax } from '@/utils/cart/tooMax';
import AppStore from '../../AppStore';
import type { AddAnswered } from '../linesSlice';
import { addAlone } from './addAlone';

interface Item {
  itemCode: string;
  quantity?: number;
  donationQty?: number;
  facebookEventPrice?: number;
  /** The recommendation that led to the product, and the product as it was shown there. */
  nexoReferrerData?: Recommendation;
  nexoRecommandProduct?: TrackedProduct;
}
type Refusal = AddAnswered & { errorMessage?: string };

interface AddToCart {
  itemCache: Item;
  setAddToCartCounter: (isRunning: boolean) => void;
  addToCartLoading: (isLoading: boolean) => void;
  setUpdatingProduct?: (isUpdating: boolean) => void;
  addToCartSuccess: (item: Item) => void;
  getCartMini: (options: { comeFrom: 'addToCart' }) => void;
  addToCartFailure: (failure: Item & Refusal) => void;
  setShowModalFalse: () => void;
  setAppUpdatedTrue: () => void;
  clearItemCache: () => void;
}

const look = { duration: 2000, position: Toast.positions.CENTER, backgroundColor: special.toast.half };

const LESS_IN_STOCK = '2400009';
/** A line that could not be added at all says so in its status instead of an error code. */
const codeByStatus: Record<string, string | undefined> = { maxOrderQuantityExceeded: '2400001', noStock: '2400003' };

/** The last add that was refused: asking for the same again does not open the same alert again. */
let lastRefused = '';

function onAdded({ itemCache, addToCartSuccess, getCartMini }: AddToCart) {
  addToCartSuccess({ ...itemCache });
  getCartMini({ comeFrom: 'addToCart' });
  const { quantity = 0, nexoRecommandProduct, nexoReferrerData } = itemCache;
  const isExpress = isExpressNow(AppStore.getState());
  // An add with a missing or zero quantity still notifies the caller above, but gets no toast.
  if (quantity >= 1) Toast.show(I18n.t('numberStep.addedToCart'), { ...look, isExpress });
  if (nexoRecommandProduct && nexoReferrerData)
    NexoClient.postNexoAddToBasket(nexoRecommandProduct, undefined, nexoReferrerData);
}

function onRefused(params: AddToCart, refusal: Refusal) {
  const { itemCode, quantity, facebookEventPrice } = params.itemCache;
  // The first code present wins: `errorCode`, then `code`, then the one mapped from the status. An
  // answer of just `noStock` thus becomes '2400003'.
  const { errorCode, code, statusCode = '', data } = refusal;
  const reason = errorCode ?? code ?? codeByStatus[statusCode];
  const wanted = `${itemCode}_${quantity}`;
  // Without stock data this is NaN, which fails the `>= 1` test below, so the alert then offers
  // nothing to add.
  const stock = Number(data?.stock);

  // Codes may arrive as numbers, hence the comparison as strings.
  if (String(reason) !== LESS_IN_STOCK)
    tellFailedAdds({ ...refusal, errorCode: reason }, 'cart$.selectItemUnavailable');
  else if (lastRefused !== wanted) {
    // For a wish of 9 with 4 left, this asks for 4. The recommendation fields are left out, so
    // this second add is not posted as a recommended one.
    const addTheRest = () => onAddToCart({ ...params, itemCache: { itemCode, quantity: stock, facebookEventPrice } });
    showTooMax(stock >= 1 ? () => void addTheRest() : undefined);
  }
  // Called even when the repeated alert was held back. Fields of the refusal override item fields
  // of the same name.
  params.addToCartFailure({ ...params.itemCache, ...refusal });
  // Must follow the comparison above, or no alert would ever open. A later success does not reset
  // it.
  lastRefused = wanted;
}

/** Adds one product at once, with the app covered meanwhile, and tells the customer what came of it. */
export async function onAddToCart(params: AddToCart): Promise<AddAnswered> {
  const { itemCache } = params;
  Loading.show(true, true);
  params.setAddToCartCounter(true);
  params.addToCartLoading(true);
  params.setUpdatingProduct?.(true);
  try {
    // Awaited inside the `try`, so the cleanup below waits for the answer.
    const { answer } = await addAlone({
      request: { ...itemCache, quantity: itemCache.quantity ?? 0 },
      context: {},
      confirm: () => onAdded(params),
      explain: (refusal) => onRefused(params, refusal),
    });
    return answer;
  } finally {
    // Runs after a thrown error too, so the overlay cannot stay up; the error still reaches the
    // caller.
    params.setAddToCartCounter(false);
    Loading.hidden();
    params.setShowModalFalse();
    params.setAppUpdatedTrue();
    params.clearItemCache();
  }
}
