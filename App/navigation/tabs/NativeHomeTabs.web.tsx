/** A browser has no tab bar that it could lend. */
export { LegacyTabStack as NativeHomeTabs } from './LegacyTabStack';
