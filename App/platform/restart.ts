import { reloadAppAsync } from 'expo';

/** Starts the app afresh, as closing and opening it does. */
export const restartApp = () => reloadAppAsync();
