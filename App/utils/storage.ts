import { openFastStore } from '@/platform/storage';

/** The app's own synchronous store. */
export const storage = openFastStore('lmt');
