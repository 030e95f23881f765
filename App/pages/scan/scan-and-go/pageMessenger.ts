import type { PageAnswer } from './webApp';

const PATIENCE = 15_000;

/** Sends requests to the page and waits for its answers, which may never arrive. */
export function createPageMessenger(say: (statement: string) => void) {
  let take: ((answer?: PageAnswer) => boolean) | undefined;
  return {
    ask: (statement: string, isFor = (answer: PageAnswer) => !answer.params) =>
      new Promise<PageAnswer | undefined>((resolve) => {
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
    hear: (answer: PageAnswer) => take?.(answer) ?? false,
  };
}
