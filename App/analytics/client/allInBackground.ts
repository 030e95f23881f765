import { reportError } from '@/platform/errors';

/** Runs analytics work. It starts immediately, and the caller neither waits for it nor receives its errors. */
export const inBackground = (work: () => unknown) =>
  void new Promise((done) => done(work())).catch((error: unknown) => reportError(error, 'analytics'));

type Senders = Readonly<Record<string, (...args: never) => void>>;

/**
 * Wraps each function in `inBackground`: an unexpected record may lose its event, but never breaks the tap that caused
 * it.
 */
export function allInBackground<T extends Senders>(senders: T) {
  const wrappedMethods: Record<string, (...args: never) => void> = {};
  for (const [name, send] of Object.entries(senders))
    wrappedMethods[name] = (...args: never) => inBackground(() => send(...args));
  return wrappedMethods as { readonly [Name in keyof T]: (...args: Parameters<T[Name]>) => void };
}
