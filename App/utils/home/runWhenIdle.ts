/** Puts off what can wait, such as reports, until nothing else is going on. What it gives takes it back. */
export function runWhenIdle(callback: () => void): () => void {
  if (typeof requestIdleCallback === 'function') {
    const request = requestIdleCallback(() => callback());
    return () => {
      if (typeof cancelIdleCallback === 'function') cancelIdleCallback(request);
    };
  }
  const timer = setTimeout(callback, 0);
  return () => clearTimeout(timer);
}
