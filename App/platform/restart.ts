import { reloadAppAsync } from 'expo';

/** Restarts the app, like closing and opening it. */
export const restartApp = () => reloadAppAsync();
