import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { StoreApi } from '@/services/delivery/StoreApi';
import type { RootState } from '../reducers';
import StoreActions from './storeSlice';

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
