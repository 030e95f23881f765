/*
 * Runs the requests for stock, store availability, bundles and redeemable products. Most answers
 * go to the callbacks of the action; the products of a bundle and the loading flag of the store
 * list go to the Redux store. Workers wrapped in ignoringErrors do their own cleaning up in
 * finally and leave the error to that wrapper, while validateBundle is not wrapped and sorts its
 * errors itself.
 */
import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { commerceLanguage } from '@/services/http/language';
import type { ApiError } from '@/services/http/options';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { BundleProduct, StoreWithStockStatus } from '@/services/product/pageRecords';
import { cncDeliveryMode } from '@/utils/cart/modes';
import { getKmDistance } from '@/utils/product/distance';
import { ignoringErrors } from '../base/ignoringErrors';
import type { Position } from '../base/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import { fetchStockStatus } from './questions';
import GoodsActions from './slice';

type Action<Name extends keyof typeof GoodsActions> = ReturnType<(typeof GoodsActions)[Name]>;

/** Shows the list of stores as loading. */
const setPickUpStoreListLoading = (flag: boolean) => ({ type: 'SET_PICK_UP_STORE_LIST_LOADING', flag });

/** Adds the distances to the stores and sorts them: nearest first, those without a position last. */
const sortByDistance = (
  stores: readonly StoreWithStockStatus[],
  { latitude: lat, longitude: lng }: Position,
): StoreWithStockStatus[] =>
  stores
    .map((store, index) => {
      const distance = getKmDistance({ lat, lng }, { lat: store.geoPoint?.latitude, lng: store.geoPoint?.longitude });
      // NaN means that the distance is unknown. Infinity then sorts the store behind the others,
      // while the fields for display become empty. Two such stores compare as Infinity - Infinity,
      // which is NaN, and the || 0 of the sort turns that into a tie that keeps their order.
      const isKnown = !Number.isNaN(distance);
      // displayKey is set before sorting, so it numbers the stores in the order of the answer, not
      // by distance.
      return {
        ...store,
        distanceForSorting: isKnown ? distance : Infinity,
        distanceKm: isKnown ? distance : ('' as const),
        formattedDistance: isKnown ? `${distance.toFixed(1)} Km` : '',
        displayKey: index + 1,
      };
    })
    .toSorted((a, b) => a.distanceForSorting - b.distanceForSorting || 0);

/** Loads the stores where a product is available. */
export const getProductStockAvailability = ignoringErrors(function* ({
  productCode,
  onSuccess,
  onFailure,
}: Action<'getProductStockAvailability'>) {
  const { buConfig, latitudeAndLongitude: position } = yield* select(({ base }: RootState) => base);
  yield* put(setPickUpStoreListLoading(true));
  try {
    const answer = yield* call(GoodsApi.getProductStockAvailability, productCode, {
      isCceOrCc: false,
      fields: 'FULL',
      curr: 'HKD',
      currentPage: 0,
      pageSize: 999,
      excludeStoreContent: buConfig?.SYSTEM_CONFIG?.EXCLUDE_STORE_CONTENT,
    });
    // Tests for finite numbers, because a coordinate of 0 is valid but falsy. Without a usable
    // position the answer is passed on as it came, without the distance fields.
    const isPlaced = Number.isFinite(position?.latitude) && Number.isFinite(position?.longitude);
    onSuccess?.(position && isPlaced ? { ...answer, stores: sortByDistance(answer.stores ?? [], position) } : answer);
  } catch (error) {
    onFailure?.();
    // The caller is told first, then the error goes on to ignoringErrors.
    throw error;
  } finally {
    // Runs after the callbacks, so the list still counts as loading while they work.
    yield* put(setPickUpStoreListLoading(false));
  }
});

export const getProductStockLevelStatus = ignoringErrors(function* ({
  productCode,
  onSuccess,
}: Action<'getProductStockLevelStatus'>) {
  // Without onSuccess the optional call skips its argument too, so no request is sent.
  onSuccess?.(yield* call(fetchStockStatus, productCode));
});

/** Loads the products of a bundle, one after the other. */
export const getBundleProduct = ignoringErrors(function* ({ data }: Action<'getBundleProduct'>) {
  Loading.showGrey(true);
  const params = { fields: 'code,name,images,contentSizeUnit', curr: 'HKD', lang: commerceLanguage() };
  try {
    // The products are collected here and stored only once all have arrived, so a failure halfway
    // leaves the former bundle in the store. They keep the order of data, and qty follows the
    // spread so that the requested quantity wins.
    const products: BundleProduct[] = [];
    for (const { productCode, qty } of data)
      products.push({ ...(yield* call(GoodsApi.getBundleProduct, productCode, params)), qty });
    yield* put(GoodsActions.getBundleProductSuccess(products));
  } finally {
    Loading.hidden();
  }
});

const OUT_OF_STOCK = 'E118001';
/**
 * The callback gets true or is not called at all. A valid bundle does not call it with false.
 */
export function* validateBundle({ bundleCode, onOutOfStock }: Action<'validateBundle'>) {
  try {
    yield* call(GoodsApi.validateBundle, bundleCode);
  } catch (error) {
    if (error instanceof Error) throw error;
    const { data } = error as ApiError;
    // Other error codes from the service end here without a message to the caller.
    if (data?.errors?.some(({ msgCode }) => msgCode === OUT_OF_STOCK)) onOutOfStock?.(true);
  }
}

/** Loads the products that can be redeemed with a promotion. */
export const getRedemptionListItem = ignoringErrors(function* ({
  itemCode,
  onSuccess,
  onFailure,
}: Action<'getRedemptionListItem'>) {
  const { deliveryMode, pickupStore } = yield* select(({ cart }: RootState) => cart.currentCart);
  // The store number is sent only when the cart is collected by express or self pick-up. For other
  // delivery modes it stays undefined, even if the cart still has a pickup store.
  const isCollected = [cncDeliveryMode.expressPickUp, cncDeliveryMode.selfPickUp].some(
    (code) => code === deliveryMode?.code,
  );
  const storeNumber = isCollected ? pickupStore?.zuduStoreNumber : undefined;
  try {
    // As with the stock level, no request is sent without onSuccess.
    onSuccess?.(yield* call(GoodsApi.getRedemptionListItem, { itemCode }, { fields: 'FULL', storeNumber }));
  } catch (error) {
    onFailure?.(error);
    throw error;
  } finally {
    Loading.hidden();
  }
});

export const workers = {
  getProductStockAvailability,
  getProductStockLevelStatus,
  getBundleProduct,
  validateBundle,
  getRedemptionListItem,
} satisfies Workers<typeof GoodsActions>;
