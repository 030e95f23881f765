import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ItemListRef } from '@/analytics/events/records';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { Toast } from '@/components/toast/Toast';
import { I18n, isEnglish, quoted, type TextKey } from '@/i18n';
import { mapHybrisErrorCodeToHeading, mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode, isHandledGlobally } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import WishListActions from '@/store/wishlist/slice';
import type { AddToModalFormProps } from './AddToModalForm';
import { alertFullList, isListFullError } from './alertFullList';
import { askForWishlistName } from './askForWishlistName';

const { CENTER, BOTTOM, ABOVE_BOTTOMBAR } = Toast.positions;

/** Shows why a wishlist request failed, unless the error is handled globally. */
export function showWishlistError(error: ApiError, options?: { title: string }) {
  if (isHandledGlobally(error)) return;
  if (isListFullError(error)) {
    alertFullList();
    return;
  }
  const error_code = getHybrisErrorCode(error);
  alertError({ ...options, content: mapHybrisErrorCodeToMessage(error_code), error_code });
}

/** Lists of a whole category are reported with the product's own categories. */
function listOf(
  { item_list_id, item_list_name }: ItemListRef = {},
  { categoryNameLevels = [] }: Product = {},
): ItemListRef {
  if (item_list_name !== 'listCategory' && item_list_name !== 'subCategory') return { item_list_id, item_list_name };
  return FAEventLogger.getGeneralItemListData(item_list_name, {
    categoryCodes: categoryNameLevels.map(({ code = '' }) => code),
    categoryNames: categoryNameLevels.map(({ name = '' }) => name),
  });
}

/** Adds the product to a list. Returns whether that succeeded. */
export async function addProductToWishlist(
  { itemCode = '', setShowModal, onOk }: AddToModalFormProps,
  wishlistCode: string,
) {
  try {
    await WishlistApi.addItemToWishlist({ wishlistCode, productCode: itemCode });
  } catch (error) {
    if (isListFullError(error as ApiError)) setShowModal(false);
    showWishlistError(error as ApiError);
    return false;
  }
  setShowModal(false);
  AppStore.dispatch(WishListActions.addItemToWishListMap(itemCode));
  AppStore.dispatch(AccountActions.getPersonalizedData());
  onOk?.();
  return true;
}

export async function addToWishlist(form: AddToModalFormProps, wishlistCode: string) {
  Loading.show(true, true);
  const isAdded = await addProductToWishlist(form, wishlistCode);
  Loading.hidden();
  if (!isAdded) return;
  void Toast.show(I18n.t('wishlist.addedToWishlist'), {
    duration: 1000,
    position: form.toastBottom ? BOTTOM : ABOVE_BOTTOMBAR,
  });
  const { currentItem: product, itemListData, nexo, uxcamEventLabel } = form;
  if (!product) return;
  const { item_list_id, item_list_name } = listOf(itemListData, product);
  FAEventLogger.sendAddToWishEventLog(product, item_list_id, item_list_name);
  NexoClient.postAddToWishlistEvent(product, undefined, { recommendation_id: nexo?.recommendation_id ?? '' });
  UxcamEvents.addToWishlistEvent({ productName: product.name, price: product.price?.value }, uxcamEventLabel);
}

/** Reloads the member's lists, including the new one. */
async function reloadWishlists(code?: string) {
  const { data } = await WishlistApi.getWishList();
  AppStore.dispatch(WishListActions.createWishlistSuccess(data.wishlists));
  UxcamEvents.newWishlistEvent();
  const isPrivate = data.wishlists?.find((list) => list.code === code)?.isPrivate;
  UxcamEvents.wishlistPrivacyEvent({ privacy: isPrivate ? 'Private' : 'Public' });
}

/** Asks for a name, creates the list and passes it to `use`, even if the lists cannot be reloaded. */
export const createWishlistWithPrompt = (
  setShowModal: (show: boolean) => void,
  use: (wishlistCode: string) => unknown,
  okText?: TextKey,
) =>
  askForWishlistName(
    async (name, hidden) => {
      Loading.show(true, true);
      try {
        const { code = '' } = await WishlistApi.createWishlist(name);
        hidden();
        const text = [I18n.t('wishlist.createWishlistSuccess'), quoted(name)].join(isEnglish() ? ' ' : '');
        void Toast.show(text, { duration: 1000, position: CENTER });
        await Promise.all([use(code), reloadWishlists(code).catch(() => undefined)]);
      } catch (error) {
        // Closes the sheet, but not the popup, so that the member can enter another name.
        setShowModal(false);
        showWishlistError(error as ApiError, {
          title: mapHybrisErrorCodeToHeading(getHybrisErrorCode(error as ApiError)),
        });
        // The list may have been created although the response was lost.
        AppStore.dispatch(WishListActions.getWishList());
      } finally {
        Loading.hidden();
      }
    },
    undefined,
    okText,
  );

export const addToNewWishlist = (form: AddToModalFormProps) =>
  createWishlistWithPrompt(form.setShowModal, (code) => addProductToWishlist(form, code));
