import { reloadAppAsync } from 'expo';

/** Starts the app again, as closing and opening it does. */
export const restartApp = () => reloadAppAsync();
