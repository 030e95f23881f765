import { useReducer } from 'react';

/** A page that always needs too much memory must not be loaded again forever. */
const MAX_RESTARTS = 3;

/**
 * Phones that run out of memory end the process of a web page, mostly while the app is in the background. Its view would
 * stay white, so it needs a new one. Returns the view's `key`, and the handler for the end of its process.
 */
export const useRestarts = () => useReducer((restarts: number) => Math.min(restarts + 1, MAX_RESTARTS), 0);
