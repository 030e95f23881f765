/** Whether the page may be gone in a moment: it is out of sight, or being loaded again. */
export const isLeaving = () => typeof document !== 'undefined' && document.visibilityState === 'hidden';
