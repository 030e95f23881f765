/** Browsers have no tab bar of their own. */
export { LegacyExpressTabs as NativeExpressTabs } from './LegacyExpressTabs';
