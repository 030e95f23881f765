import { reportError } from '@/platform/errors';

/** Runs work that only measures. It starts at once, and the caller neither waits for it nor sees it fail. */
export const inBackground = (work: () => unknown) =>
  void new Promise((done) => done(work())).catch((error: unknown) => reportError(error, 'analytics'));

type Senders = Readonly<Record<string, (...args: never) => void>>;

/** The same functions, each of them quiet: an unexpected record may lose its event, but never breaks the tap behind it. */
export const quiet = <T extends Senders>(senders: T) =>
  Object.fromEntries(
    Object.entries(senders).map(([name, send]) => [name, (...args: never) => inBackground(() => send(...args))]),
  ) as unknown as { readonly [Name in keyof T]: (...args: Parameters<T[Name]>) => void };
