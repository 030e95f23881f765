/** Nothing to do on phones: only browsers have a history of their own. */
export const followSteps = () => undefined;
export const addressBeneath: () => string | undefined = () => undefined;
export const stepBack: () => Promise<void> = () => Promise.resolve();
/** On phones, finished screens are no longer in the history. */
export const skipOnBack: (addresses: RegExp) => Promise<void> = () => Promise.resolve();
