import type { Answer } from './webApp';

const PATIENCE = 15_000;

/** Sends requests to the page and waits for its answers, which may never arrive. */
export function createPageMessenger(say: (statement: string) => void) {
  let take: ((answer?: Answer) => boolean) | undefined;
  return {
    ask: (statement: string, isFor = (answer: Answer) => !answer.params) =>
      new Promise<Answer | undefined>((resolve) => {
        take?.();
        const timer = setTimeout(() => take?.(), PATIENCE);
        take = (answer) => {
          // A failure always answers the last request.
          if (answer?.isSuccess && !isFor(answer)) return false;
          clearTimeout(timer);
          take = undefined;
          resolve(answer);
          return true;
        };
        say(statement);
      }),
    /** To be called when the page has closed, because no answer will arrive. */
    end: () => void take?.(),
    /** Handles an answer, and returns whether a request was waiting for it. */
    hear: (answer: Answer) => take?.(answer) ?? false,
  };
}
