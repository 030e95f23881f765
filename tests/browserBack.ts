import { trackBrowserHistory } from '@/platform/history';

trackBrowserHistory();
// Back needs a page to go to.
window.history.pushState(null, '');

/** Presses the browser's Back. */
export const browserBack = () => window.history.back();
