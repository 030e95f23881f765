import type { SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { quietly } from '../base/quietly';

/** A step during which the app takes no touches. Its failure changes nothing. */
export const covered = <Args extends unknown[]>(step: (...args: Args) => SagaGenerator<void>) =>
  function* (...args: Args): SagaGenerator<void> {
    Loading.show(true, true);
    try {
      yield* quietly(step)(...args);
    } finally {
      Loading.hidden();
    }
  };
