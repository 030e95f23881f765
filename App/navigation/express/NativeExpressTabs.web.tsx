/** Browsers have no native tab bar. */
export { LegacyExpressTabs as NativeExpressTabs } from './LegacyExpressTabs';
