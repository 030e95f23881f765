/** Browsers have no tab bar of their own. */
export { LegacyTabStack as NativeHomeTabs } from './LegacyTabStack';
