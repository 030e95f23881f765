/** Phones have none. */
export const dragWithMouse = () => {};
