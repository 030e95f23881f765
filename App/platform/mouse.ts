/** Phones have no mouse. */
export const enableMouseDragging = () => {};
export const preventPageZoom = () => {};
