/** Phones draw lists ahead automatically. */
export const drawWhileScrolling = () => {};
