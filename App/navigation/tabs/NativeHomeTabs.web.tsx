/** Browsers have no native tab bar. */
export { LegacyTabStack as NativeHomeTabs } from './LegacyTabStack';
