import { expectTypeOf, it } from 'vitest';
import type { ForWorkers } from './reducers';
import type { Built } from './rootWorker';

it('does not compile while an action is answered neither by a reducer nor by a worker', () => {
  expectTypeOf<Exclude<ForWorkers, Built>>().toBeNever();
  expectTypeOf<'getNewsList'>().toExtend<ForWorkers>();
  // The reducer answers this one.
  expectTypeOf<'setNewsLoading'>().not.toExtend<ForWorkers>();
});
