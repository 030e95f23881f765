import { Platform } from 'react-native';
import { storage } from '@/utils/storage';

const KEY = 'FRESH_START';

/** Whether an update has restarted the app. */
export const isRestarted = storage.getNumber(KEY) === 1;
export const unmarkRestart = () => storage.delete(KEY);
unmarkRestart();

/**
 * After a restart, iOS still returns the link that opened the app before, which has already been followed. Android clears
 * it (`native/withNewestLink.js`).
 */
export const isInitialLinkStale = Platform.OS === 'ios' && isRestarted;

export const markRestartByUpdate = () => storage.set(KEY, 1);
