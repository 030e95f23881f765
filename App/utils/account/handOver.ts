import { useEffect, useState } from 'react';

/** Secrets that one screen passes to the next. Route params are logged, reported and stored, so they cannot be used. */
export interface HandedOver {
  username?: string;
  password?: string;
  accessToken?: string;
  memberNumber?: string;
  /** Names the member who has forgotten a password, with the code that proves it. */
  recovery?: object;
  /** Of the member whose account was looked up. */
  profile?: Readonly<Record<string, unknown>>;
}

const waiting = new Map<string, HandedOver>();

/** To be called just before the screen is opened. */
export const handOver = (route: string, secrets: HandedOver) => void waiting.set(route, secrets);

/** What the screen with this route name was given. It is gone when the screen is. */
export function useHandedOver(route: string): HandedOver {
  const [secrets] = useState(() => waiting.get(route) ?? {});
  useEffect(() => {
    // The screen is rebuilt after each change of language, and then needs them again.
    if (!waiting.has(route)) waiting.set(route, secrets);
    return () => {
      // The same screen may have been opened again, with secrets of its own.
      if (waiting.get(route) === secrets) waiting.delete(route);
    };
  }, [route, secrets]);
  return secrets;
}
