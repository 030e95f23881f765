/** Only browsers keep the steps that led to a screen, and lead back through them by themselves. */
export const followSteps = () => undefined;
export const addressBeneath: () => string | undefined = () => undefined;
export const stepBack: () => Promise<void> = () => Promise.resolve();
/** What is over has gone from a phone's way back with its screen. */
export const passOver: (addresses: RegExp) => Promise<void> = () => Promise.resolve();
