/** Phones have no mouse. */
export const enableMouseDragging = () => {};
