/** Nothing to do on phones: only browsers have a history of their own. */
export const trackBrowserHistory = () => undefined;
export const previousPath: () => string | undefined = () => undefined;
export const goBackInHistory: () => Promise<void> = () => Promise.resolve();
/** On phones, finished screens are no longer in the history. */
export const skipOnBack: (addresses: RegExp) => Promise<void> = () => Promise.resolve();
