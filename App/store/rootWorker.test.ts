import { expectTypeOf, it } from 'vitest';
import type { UnhandledCreatorName } from './reducers';
import type { Built } from './rootWorker';

it('does not compile if an action is handled by neither a reducer nor a worker', () => {
  // The error names these actions. Workers are registered in `rootWorker.ts`.
  expectTypeOf<Exclude<UnhandledCreatorName, Built>>().toBeNever();
  expectTypeOf<'getNewsList'>().toExtend<UnhandledCreatorName>();
  // Handled by a reducer.
  expectTypeOf<'setNewsLoading'>().not.toExtend<UnhandledCreatorName>();
});
