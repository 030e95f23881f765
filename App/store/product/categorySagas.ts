/*
 * Loads a category's image and its subcategories, and puts the answers into the goods slice.
 */
import { call, put } from 'typed-redux-saga';
import { GoodsApi } from '@/services/product/GoodsApi';
import { ignoringErrors } from '../base/ignoringErrors';
import type { Workers } from '../watch';
import GoodsActions from './slice';

type Action<Name extends keyof typeof GoodsActions> = ReturnType<(typeof GoodsActions)[Name]>;

export function* getCategoryImage({ params }: Action<'getCategoryImage'>) {
  // Only the request is wrapped, so the saga carries on without an answer and can report the
  // failure to the slice. The subcategory saga is wrapped whole, so a failed request there stores
  // nothing.
  const answer = yield* ignoringErrors(() => call(GoodsApi.getCategoryImage, params))();
  yield* put(
    answer
      ? GoodsActions.getCategoryImageSuccess(params.categoryCode, answer.data)
      : GoodsActions.getCategoryImageFailure(),
  );
}

export const getSubCategoryList = ignoringErrors(function* ({ data }: Action<'getSubCategoryList'>) {
  // An answer without data is stored as an empty list.
  const { data: list = [] } = yield* call(GoodsApi.getSubCategoryList, data);
  yield* put(GoodsActions.getSubCategoryListSuccess(data.categoryCode, data.level, list));
});

export const workers = { getCategoryImage, getSubCategoryList } satisfies Workers<typeof GoodsActions>;
