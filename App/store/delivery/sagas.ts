import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { StoreApi } from '@/services/delivery/StoreApi';
import { numbered } from '@/utils/listing/newest';
import { quietly } from '../base/quietly';
import type { RootState } from '../reducers';
import StoreActions from './storeSlice';
import type { Workers } from '../watch';

/** Loads stores. Whatever goes wrong leaves the shopper where they are. */
export function* getStoreList({
  params,
  reset,
  onSuccess,
}: Omit<ReturnType<typeof StoreActions.getStoreList>, 'type'>) {
  Loading.show(true, true);
  let answer: Awaited<ReturnType<typeof StoreApi.getStoreList>>;
  try {
    answer = yield* call(StoreApi.getStoreList, params);
  } catch {
    return;
  } finally {
    Loading.hidden();
  }
  const { stores = [], pagination } = answer;
  const { storeList } = yield* select(({ store }: RootState) => store);
  yield* put(StoreActions.getStoreListSuccess(reset ? stores : [...storeList, ...stores]));
  onSuccess?.(stores, pagination);
}

/** Without an answer nothing changes. */
export function* getStoreDetail({ id, onSuccess }: Omit<ReturnType<typeof StoreActions.getStoreDetail>, 'type'>) {
  const store = yield* call(() => StoreApi.getStoreDetail(id).catch(() => undefined));
  if (!store?.zuduStoreNumber) return;
  yield* put(StoreActions.setStoreDetail(store));
  onSuccess?.(store);
}

const requests = numbered();

/** The names of the places that carts and addresses know by their codes. */
const getRegionFieldOption = quietly(function* () {
  // An answer in the language before is of no use.
  const isNewest = requests.begin('places');
  const areas = yield* call(StoreApi.getRegionFieldOption, 'AREA');
  const districts = yield* call(StoreApi.getRegionFieldOption, 'DISTRICT');
  if (areas.fieldOptions && districts.fieldOptions && isNewest())
    yield* put(StoreActions.setRegionFieldOption(areas, districts));
});

export const workers = { getStoreList, getStoreDetail, getRegionFieldOption } satisfies Workers<typeof StoreActions>;
