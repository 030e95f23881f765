/** Runs work that can wait, such as analytics, when the app is idle. The returned function cancels it. */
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
