import { call, delay, spawn, type SagaGenerator } from 'typed-redux-saga';

interface Rule {
  /** Whether something else has to end first. */
  isHeldBack: () => boolean;
  /** How long to wait before looking again, in ms. */
  pause: number;
}
/** Lets pieces of work go on one after the other, in the order in which they were asked for. */
export function oneByOne() {
  let last: Promise<void> = Promise.resolve();
  return function* <Answer>(work: () => SagaGenerator<Answer>): SagaGenerator<Answer> {
    const before = last;
    let end = () => {};
    last = new Promise((resolve) => (end = resolve));
    try {
      yield* call(() => before);
      return yield* work();
    } finally {
      end();
    }
  };
}

type Outcome<Answer> = { answer: Answer } | { error: unknown };

/**
 * Lets work run once at a time. All who ask for it meanwhile, or while it is held back, share one more run with its
 * answer or failure; the last of them says what that run is to do.
 */
export function inTurns<Options, Answer>(
  work: (options: Options) => SagaGenerator<Answer>,
  { isHeldBack, pause }: Rule,
) {
  let isRunning = false;
  let next: { options: Options; outcome: Promise<Outcome<Answer>> } | undefined;

  function* run(options: Options): SagaGenerator<Outcome<Answer>> {
    isRunning = true;
    try {
      return { answer: yield* work(options) };
    } catch (error) {
      return { error };
    } finally {
      isRunning = false;
    }
  }

  function* runNext(): SagaGenerator<Outcome<Answer>> {
    do yield* delay(pause);
    while (isRunning || isHeldBack());
    const options = next?.options as Options;
    next = undefined;
    return yield* run(options);
  }

  return function* (options: Options): SagaGenerator<Answer> {
    if (next) next.options = options;
    else if (isRunning || isHeldBack()) next = { options, outcome: (yield* spawn(runNext)).toPromise() };
    const shared = next?.outcome;
    const outcome = shared ? yield* call(() => shared) : yield* run(options);
    if ('error' in outcome) throw outcome.error;
    return outcome.answer;
  };
}
