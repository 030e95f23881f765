import { openFastStore } from '@/platform/storage';

/** The app's own synchronous storage. */
export const storage = openFastStore('lmt');
