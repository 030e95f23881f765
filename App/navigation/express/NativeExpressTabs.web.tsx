/** A browser has no tab bar that it could lend. */
export { LegacyExpressTabs as NativeExpressTabs } from './LegacyExpressTabs';
