/** Phones have no mouse. */
export const dragWithMouse = () => {};
