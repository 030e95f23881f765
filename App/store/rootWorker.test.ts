import { expectTypeOf, it } from 'vitest';
import type { ForWorkers } from './reducers';
import type { Built } from './rootWorker';

it('does not compile if an action is handled by neither a reducer nor a worker', () => {
  expectTypeOf<Exclude<ForWorkers, Built>>().toBeNever();
  expectTypeOf<'getNewsList'>().toExtend<ForWorkers>();
  // Handled by a reducer.
  expectTypeOf<'setNewsLoading'>().not.toExtend<ForWorkers>();
});
