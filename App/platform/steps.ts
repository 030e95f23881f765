/** Only browsers keep the steps that led to a screen, and lead back through them by themselves. */
export const followSteps = () => undefined;
export const addressBeneath: () => string | undefined = () => undefined;
export const stepBack: () => Promise<void> = () => Promise.resolve();
/** On phones, finished screens are no longer in the history. */
export const skipOnBack: (addresses: RegExp) => Promise<void> = () => Promise.resolve();
