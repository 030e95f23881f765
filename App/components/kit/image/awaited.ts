const awaited = new Set<object>();
const listeners = new Set<() => void>();

/** The pictures that a shopper looks out for (`priority="high"`). What is out of sight is asked for after them. */
export const awaitedPictures = {
  areComing: () => awaited.size > 0,
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  /** Gives back what is to be called when the picture has come, or cannot be loaded. */
  add() {
    const picture = {};
    awaited.add(picture);
    return () => {
      if (awaited.delete(picture) && awaited.size === 0) listeners.forEach((listener) => listener());
    };
  },
};
