/*
 * Describes the state of the cart page beside the cart itself: the shared list, the tutorials, and
 * the detours through login and wishlist. The setters turn an argument into a patch for that
 * state, whereas the requests change no state and merely pack their arguments and callbacks into
 * an object for whoever handles the action.
 */
import type { OrderSuggestions, SharedList } from '@/services/cart/records';

export const initial = {
  /** An `errorCode` explains why the list cannot be shown. */
  shareList: {} as SharedList | readonly { errorCode?: string }[],
  shareId: '',
  showTutorial: true,
  showCompareTutorial: true,
  showSwipeAndEditTutorial: true,
  isUserTryingLoginFromCartPage: false,
  isUserBackFromWishlistPage: false,
};

/**
 * Kept apart from `initial` because these fields have no starting value: they are absent until
 * their setter has run.
 */
export interface Later {
  suggestionSources?: readonly unknown[];
  /** The app was opened by a link to an order's additional cart, so the start skips loading the usual cart, once. */
  isAdditionalOrderEntry?: boolean;
}
type State = typeof initial & Later;

/**
 * Parameters are named after the state's keys, so the shorthand objects are the patches.
 * `satisfies` rejects a patch that does not fit `State`, yet keeps the exact parameter types for
 * callers.
 */
export const setters = {
  getAdditionalOrderSuggestionsSuccess: (suggestionSources?: readonly unknown[]) => ({ suggestionSources }),
  setIsAdditionalOrderEntry: (isAdditionalOrderEntry: boolean) => ({ isAdditionalOrderEntry }),
  setShareId: (shareId: string) => ({ shareId }),
  setShareList: (shareList: State['shareList']) => ({ shareList }),
  setShowCompareTutorial: (showCompareTutorial: boolean) => ({ showCompareTutorial }),
  setShowSwipeAndEditTutorial: (showSwipeAndEditTutorial: boolean) => ({ showSwipeAndEditTutorial }),
  setShowTutorial: (showTutorial: boolean) => ({ showTutorial }),
  setUserBackFromWishlistPage: (isUserBackFromWishlistPage: boolean) => ({ isUserBackFromWishlistPage }),
  setUserTryingLoginFromCartPage: (isUserTryingLoginFromCartPage: boolean) => ({ isUserTryingLoginFromCartPage }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

type Callback = () => void;
type Answered = (answer: unknown) => void;
type OnFailure = (error?: unknown) => void;

/**
 * The wrapping key differs between requests (`params`, `payload`, `data`, or `id`), so a handler
 * has to read the one used here.
 */
export const requests = {
  getAdditionalOrderSuggestions: (
    params: { orderCode: string },
    onSuccess?: (answer: OrderSuggestions) => void,
    onFailure?: OnFailure,
  ) => ({ params, onSuccess, onFailure }),
  validateAdditionalOrder: (payload: { orderCode: string }, onSuccess?: Answered, onFailure?: OnFailure) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  getShareList: (id: string) => ({ id }),
  createShareList: () => ({}),
  addSharingListToWishlist: (data: { shareId: string; wishlistCode: string }) => ({ data }),
  addShareListToCart: (data: string, onSuccess?: Callback, onFailure?: OnFailure) => ({ data, onSuccess, onFailure }),
  closeCartTutorial: () => ({}),
  closeCompareTutorial: () => ({}),
  closeSwipeAndEditTutorial: () => ({}),
};
