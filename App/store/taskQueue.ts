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
  let lastTurn: Promise<void> = Promise.resolve();
  return function* <Answer>(work: () => SagaGenerator<Answer>): SagaGenerator<Answer> {
    const previousTurn = lastTurn;
    let end = () => {};
    lastTurn = new Promise((resolve) => (end = resolve));
    try {
      yield* call(() => previousTurn);
      return yield* work();
    } finally {
      end();
    }
  };
}

type Outcome<Answer> = { answer: Answer } | { error: unknown };
/** The error for callers whose shared run was cancelled. */
const STOPPED: ApiError = { message: '' };

function unwrapOutcome<Answer>(outcome: Outcome<Answer>) {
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
  let currentRun: { options: Options; outcome: Promise<Outcome<Answer>> } | undefined;
  let nextRun: { options: Options; outcome: Promise<Outcome<Answer>> } | undefined;

  function* run(options: Options): SagaGenerator<Outcome<Answer>> {
    let resolveOutcome: (outcome: Outcome<Answer>) => void = () => {};
    currentRun = { options, outcome: new Promise((resolve) => (resolveOutcome = resolve)) };
    let outcome: Outcome<Answer> = { error: STOPPED };
    try {
      outcome = { answer: yield* work(options) };
    } catch (error) {
      outcome = { error };
    } finally {
      currentRun = undefined;
      resolveOutcome(outcome);
    }
    return outcome;
  }

  function* runNext(): SagaGenerator<Outcome<Answer>> {
    do yield* delay(pause);
    while (currentRun || isHeldBack());
    const options = nextRun?.options as Options;
    nextRun = undefined;
    return yield* run(options);
  }

  return function* (options: Options): SagaGenerator<Answer> {
    const same = currentRun && !isHeldBack() && isSame?.(currentRun.options, options) ? currentRun : undefined;
    if (same) return unwrapOutcome(yield* call(() => same.outcome));
    if (nextRun) nextRun.options = options;
    else if (currentRun || isHeldBack()) nextRun = { options, outcome: (yield* spawn(runNext)).toPromise() };
    const shared = nextRun?.outcome;
    return unwrapOutcome(shared ? yield* call(() => shared) : yield* run(options));
  };
}
