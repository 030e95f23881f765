import type { Action } from '@reduxjs/toolkit';
import { put, select, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { withoutPrefix } from '@/utils/cart/ids';
import { numbered } from '@/utils/newest';
import type { RootState } from '../reducers';

interface Outcomes<Answer> {
  onSuccess?: (answer: Answer) => void;
  onFailure?: (error: unknown) => void;
}

/** The product whose page was opened last. */
const opened = ({ goods }: RootState) => goods.requestedDetail;
const requests = numbered<unknown>();

/**
 * Keeps an answer for the page of the product that it is about. It is dropped when another product has been opened
 * meanwhile, or when a newer request asks the same; the caller gets it in any case.
 */
export function* keep<Answer>(
  store: (answer: Answer) => Action,
  request: SagaGenerator<Answer>,
  { itemCode, onSuccess, onFailure }: Outcomes<Answer> & { itemCode?: string } = {},
) {
  const isNewest = requests.begin(store);
  const product = itemCode === undefined ? yield* select(opened) : withoutPrefix(itemCode);
  try {
    const answer = yield* request;
    if (isNewest() && product === (yield* select(opened))) yield* put(store(answer));
    onSuccess?.(answer);
  } catch (error) {
    if (error instanceof Error) throw error;
    onFailure?.(error);
  } finally {
    Loading.hidden();
  }
}
