export { storage as idStore } from '@/utils/storage';
export const androidId = '';
export const model = 'browser';
/** A browser is a window of any size, not a kind of device. */
export const isTablet = false;
