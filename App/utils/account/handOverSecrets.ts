import { useEffect, useState } from 'react';

/** Secrets that one screen passes to the next. Route params are logged, reported and stored, so they cannot be used. */
export interface HandedOverSecrets {
  username?: string;
  password?: string;
  accessToken?: string;
  memberNumber?: string;
  /** Identifies a member who has forgotten their password, with the code that proves it. */
  recovery?: object;
  /** The profile of the member whose account was looked up. */
  profile?: Readonly<Record<string, unknown>>;
}

const pendingSecrets = new Map<string, HandedOverSecrets>();

/** Must be called just before the screen is opened. */
export const handOverSecrets = (route: string, secrets: HandedOverSecrets) => void pendingSecrets.set(route, secrets);

/** The secrets for the screen with this route name. They are deleted when it closes. */
export function useHandedOverSecrets(route: string): HandedOverSecrets {
  const [secrets] = useState(() => pendingSecrets.get(route) ?? {});
  useEffect(() => {
    // A change of language rebuilds the screen, which then needs them again.
    if (!pendingSecrets.has(route)) pendingSecrets.set(route, secrets);
    return () => {
      // The same screen may have been opened again, with new secrets.
      if (pendingSecrets.get(route) === secrets) pendingSecrets.delete(route);
    };
  }, [route, secrets]);
  return secrets;
}
