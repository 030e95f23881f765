export interface Credentials {
  username: string;
  password: string;
}

let kept: Credentials | undefined;

/**
 * Hands a password on to the next screen. Route parameters are no place for it: they are recorded, and in a browser they
 * stand in the address. The screen that uses it forgets it when it goes.
 */
export const keepCredentials = (credentials: Credentials) => void (kept = credentials);
export const keptCredentials = () => kept;
export const forgetCredentials = () => void (kept = undefined);
