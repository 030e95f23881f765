/** Whether the page may be about to close: it is hidden, or reloading. */
export const isPageHidden = () => typeof document !== 'undefined' && document.visibilityState === 'hidden';
