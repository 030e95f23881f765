import { all, call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { logError } from '@/analytics/events/logError';
import { Loading } from '@/components/loading/Loading';
import { I18n } from '@/i18n';
import { isLocationReadGranted } from '@/platform/permissions/DevicePermissions';
import type { Pagination, Store } from '@/services/delivery/records';
import { StoreApi } from '@/services/delivery/StoreApi';
import { BrandApi } from '@/services/promotions/BrandApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { sortByDistance } from '@/utils/delivery/places';
import { ignoringErrors } from '../base/ignoringErrors';
import { showFailure } from '../base/showFailure';
import { userId } from '../base/slice';
import { currentCartId } from '../cart/selectors';
import { toUserFacingError } from '../outcomes';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import BrandActions from './brandSlice';
import StoreActions, { type PageInfo } from './storeSlice';

type Action<Name extends keyof typeof StoreActions> = Omit<ReturnType<(typeof StoreActions)[Name]>, 'type'>;

const pageInfoOf = (pagination: Pagination = {}, asked: Action<'getStoreList'>['params'] = {}): PageInfo => {
  const info = { ...pagination, ...asked };
  const page = Number(info.currentPage ?? 0);
  return { ...info, pageToCall: page + 1, hasMore: page < (info.totalPages ?? 0) - 1 };
};

/** Loads stores. If that fails, the shopper sees a message, and the list stays as it was. */
export function* getStoreList({ params, reset, onSuccess }: Action<'getStoreList'>) {
  Loading.show(true, true);
  let answer: Awaited<ReturnType<typeof StoreApi.getStoreList>>;
  try {
    answer = yield* call(StoreApi.getStoreList, params);
  } catch (error) {
    showFailure(toUserFacingError(error));
    return;
  } finally {
    yield* put(StoreActions.setPickUpStoreListLoading(false));
    Loading.hidden();
  }
  const { stores, pagination } = answer;
  if (!stores) {
    yield* put(StoreActions.updateStoreList([]));
    return;
  }
  const pageInfo = pageInfoOf(pagination, params);
  yield* put(StoreActions.setTotalStoreList(stores));
  yield* put(StoreActions.updateStoreList(stores, pageInfo, reset));
  onSuccess?.(stores, pageInfo);
}

/** Marks the pick-up lists as loading during a request. */
const withListLoading = <Args extends unknown[]>(load: (...args: Args) => SagaGenerator<void>) =>
  function* (...args: Args) {
    yield* put(StoreActions.setPickUpStoreListLoading(true));
    try {
      yield* ignoringErrors(load)(...args);
    } finally {
      yield* put(StoreActions.setPickUpStoreListLoading(false));
    }
  };

const getPickUpStoreList = withListLoading(function* ({ payload }: Action<'getPickUpStoreList'>) {
  yield* put(StoreActions.setPickUpStoreList(yield* call(StoreApi.getStoreList, payload)));
});

const getStoreListByKeyWord = withListLoading(function* ({ params }: Action<'getStoreListByKeyWord'>) {
  const { stores = [], pagination } = yield* call(StoreApi.getStoreListByKeyWord, params);
  if (pagination) yield* put(StoreActions.updateStoreList(stores, pageInfoOf(pagination), true));
});

/** The stores, nearest first, if the shopper's position is known. */
function* sortStoresByDistance(stores: readonly Store[]) {
  const { latitudeAndLongitude } = yield* select(({ base }: RootState) => base);
  return latitudeAndLongitude && (yield* call(isLocationReadGranted))
    ? sortByDistance(stores, latitudeAndLongitude)
    : stores;
}

const getAvailableStoreList = withListLoading(function* ({ param }: Action<'getAvailableStoreList'>) {
  const state = yield* select((all: RootState) => all);
  const cart = currentCartId(state) ?? '';
  const { data = {} } = yield* call(StoreApi.getPickUpStoreList, userId(state), cart, param);
  const any = { regionCode: '', regionName: I18n.t('storeLocator.Region'), districts: [] };
  const regions = [any, ...(data.regionDistrictMap ?? [])].map((region) => ({
    ...region,
    districts: [I18n.t('storeLocator.District'), ...region.districts],
  }));
  yield* put(StoreActions.setRegionDistrictMapList(yield* sortStoresByDistance(data.stores ?? []), regions));
});

const requests = createLatestGuard();

/** Loads the districts for one kind of store. A late answer for the other kind must not replace them. */
const loadDistricts = (query: object) =>
  ignoringErrors(function* () {
    const isNewest = requests.start('districts');
    const map = yield* call(StoreApi.getRegionDistrictList, { ...query });
    if (isNewest()) yield* put(StoreActions.setRegionDistrictList(map));
  });
const getRegionDistrictList = ({ param }: Action<'getRegionDistrictList'>) =>
  loadDistricts({ isCceOrCc: true, isPayCollect: true, toFilterCloseDate: true, ...param })();
const getHKMacauDistrictList = loadDistricts({ isCceOrCc: false });

const getStoreBrandList = ignoringErrors(function* () {
  yield* put(StoreActions.setStoreBrandList(yield* call(StoreApi.getStoreBrandList)));
  yield* put(StoreActions.setServicesList(yield* call(StoreApi.getServicesList)));
});

/** Keeps the last store if there is no answer. */
export function* getStoreDetail({ id, onSuccess }: Action<'getStoreDetail'>) {
  const store = yield* call(() => StoreApi.getStoreDetail(id).catch(logError));
  if (!store?.zuduStoreNumber) return;
  yield* put(StoreActions.setStoreDetail(store));
  onSuccess?.(store);
}

/** Loads the names of the areas and districts that carts and addresses refer to by code. */
const getRegionFieldOption = ignoringErrors(function* () {
  // A late answer in the previous language must not replace the new one.
  const isNewest = requests.start('places');
  const { areas, options } = yield* all({
    areas: call(StoreApi.getRegionFieldOption, 'AREA'),
    options: call(StoreApi.getRegionFieldOption, 'DISTRICT'),
  });
  if (areas.fieldOptions && options.fieldOptions && isNewest())
    yield* put(StoreActions.setRegionFieldOption(areas, options));
});

function* getBrandList({ params }: Omit<ReturnType<typeof BrandActions.getBrandList>, 'type'>) {
  const answer = yield* call(() => BrandApi.getBrandList(params).catch(() => undefined));
  yield* put(answer?.brands ? BrandActions.getBrandListSuccess(answer.brands) : BrandActions.getBrandListFailure());
}

export const workers = {
  getStoreList,
  getPickUpStoreList,
  getStoreListByKeyWord,
  getAvailableStoreList,
  getRegionDistrictList,
  getHKMacauDistrictList,
  getStoreBrandList,
  getStoreDetail,
  getRegionFieldOption,
  getBrandList,
} satisfies Workers<typeof StoreActions & typeof BrandActions>;
