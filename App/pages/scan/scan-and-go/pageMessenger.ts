import type { PageAnswer } from './webApp';

const TIMEOUT = 15_000;

/** Sends requests to the page and waits for its answers, which may never arrive. */
export function createPageMessenger(say: (statement: string) => void) {
  let take: ((answer?: PageAnswer) => boolean) | undefined;
  return {
    ask: (statement: string, isFor = (answer: PageAnswer) => !answer.params) =>
      new Promise<PageAnswer | undefined>((resolve) => {
        take?.();
        const timer = setTimeout(() => take?.(), TIMEOUT);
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
    handleAnswer: (answer: PageAnswer) => take?.(answer) ?? false,
  };
}
