import type { PageAnswer } from './webApp';

const TIMEOUT = 15_000;

/** Sends requests to the page and waits for its answers, which may never arrive. */
export function createPageMessenger(sendStatement: (statement: string) => void) {
  let receiveAnswer: ((answer?: PageAnswer) => boolean) | undefined;
  return {
    request: (statement: string, isFor = (answer: PageAnswer) => !answer.params) =>
      new Promise<PageAnswer | undefined>((resolve) => {
        receiveAnswer?.();
        const timer = setTimeout(() => receiveAnswer?.(), TIMEOUT);
        receiveAnswer = (answer) => {
          // A failure always answers the last request.
          if (answer?.isSuccess && !isFor(answer)) return false;
          clearTimeout(timer);
          receiveAnswer = undefined;
          resolve(answer);
          return true;
        };
        sendStatement(statement);
      }),
    /** To be called when the page has closed, because no answer will arrive. */
    end: () => void receiveAnswer?.(),
    /** Handles an answer, and returns whether a request was waiting for it. */
    handleAnswer: (answer: PageAnswer) => receiveAnswer?.(answer) ?? false,
  };
}
