/** Nothing to do on phones: their screen readers notice a new screen. */
export const namePage: (given?: string) => void = () => {};
