import { call, delay, spawn, type SagaGenerator } from 'typed-redux-saga';
import type { ApiError } from '@/services/http/options';

interface Rule<Options> {
  /** Whether something else has to finish first. */
  isHeldBack: () => boolean;
  /** How long to wait before checking again, in ms. */
  pause: number;
  /** Whether the run in progress will answer this request too. */
  isSame?: (running: Options, wanted: Options) => boolean;
}
/** Runs tasks one after the other, in the order in which they were requested. */
export function createTaskQueue() {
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
/** The error for callers whose shared run was cancelled. */
const STOPPED: ApiError = { message: '' };

function settled<Answer>(outcome: Outcome<Answer>) {
  if ('error' in outcome) throw outcome.error;
  return outcome.answer;
}

/**
 * Never runs the work twice at the same time. All requests made meanwhile, or while it is held back, share one more run
 * and its result; that run uses the options of the last request.
 */
export function coalesceRuns<Options, Answer>(
  work: (options: Options) => SagaGenerator<Answer>,
  { isHeldBack, pause, isSame }: Rule<Options>,
) {
  let running: { options: Options; outcome: Promise<Outcome<Answer>> } | undefined;
  let next: { options: Options; outcome: Promise<Outcome<Answer>> } | undefined;

  function* run(options: Options): SagaGenerator<Outcome<Answer>> {
    let tell: (outcome: Outcome<Answer>) => void = () => {};
    running = { options, outcome: new Promise((resolve) => (tell = resolve)) };
    let outcome: Outcome<Answer> = { error: STOPPED };
    try {
      outcome = { answer: yield* work(options) };
    } catch (error) {
      outcome = { error };
    } finally {
      running = undefined;
      tell(outcome);
    }
    return outcome;
  }

  function* runNext(): SagaGenerator<Outcome<Answer>> {
    do yield* delay(pause);
    while (running || isHeldBack());
    const options = next?.options as Options;
    next = undefined;
    return yield* run(options);
  }

  return function* (options: Options): SagaGenerator<Answer> {
    const same = running && !isHeldBack() && isSame?.(running.options, options) ? running : undefined;
    if (same) return settled(yield* call(() => same.outcome));
    if (next) next.options = options;
    else if (running || isHeldBack()) next = { options, outcome: (yield* spawn(runNext)).toPromise() };
    const shared = next?.outcome;
    return settled(shared ? yield* call(() => shared) : yield* run(options));
  };
}
