import type { Answer } from './webApp';

const PATIENCE = 15_000;

/** Asks the page something and waits for its answer, which may never come. */
export function createTalk(say: (statement: string) => void) {
  let take: ((answer?: Answer) => boolean) | undefined;
  return {
    ask: (statement: string, isFor = (answer: Answer) => !answer.params) =>
      new Promise<Answer | undefined>((resolve) => {
        take?.();
        const timer = setTimeout(() => take?.(), PATIENCE);
        take = (answer) => {
          // A failure is the answer to whatever was asked last.
          if (answer?.isSuccess && !isFor(answer)) return false;
          clearTimeout(timer);
          take = undefined;
          resolve(answer);
          return true;
        };
        say(statement);
      }),
    /** The page has gone, so that no answer will come. */
    end: () => void take?.(),
    /** Takes an answer, and says whether it was waited for. */
    hear: (answer: Answer) => take?.(answer) ?? false,
  };
}
