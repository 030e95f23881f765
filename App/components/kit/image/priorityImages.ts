const awaited = new Set<object>();
const listeners = new Set<() => void>();

/** The most important images (`priority="high"`). Content out of sight is requested after them. */
export const priorityImages = {
  areComing: () => awaited.size > 0,
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  /** Returns a function to call when the image has loaded or failed. */
  add() {
    const picture = {};
    awaited.add(picture);
    return () => {
      if (awaited.delete(picture) && awaited.size === 0) listeners.forEach((listener) => listener());
    };
  },
};
