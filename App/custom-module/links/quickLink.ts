import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { ModuleItem, ModuleLanguage } from '@/services/home/records';
import AppStore from '@/store/AppStore';

export interface QuickLink {
  icon?: string;
  label: string;
  target?: ModuleLinkParams;
  /** The kind of link, as the older form names it. */
  name: string;
}

/** A quick link in a language; its text and icon in another one where they were forgotten. */
export const quickLinkIn = (
  { uri, text, targetConfigV2, targetConfig }: ModuleItem,
  lang: ModuleLanguage,
): QuickLink => ({
  icon: uri?.[lang] || uri?.zt || uri?.en,
  label: text?.[lang] || text?.zt || text?.en || '',
  target: targetConfigV2?.[lang],
  name: targetConfig?.name ?? '',
});

/** Whether there is something to show. Scan & Go has to be switched on. */
export const isOffered = ({ text, uri, targetConfig }: ModuleItem) =>
  Boolean(text ?? uri) &&
  (AppStore.getState().base.buConfig?.SCAN_AND_GO?.IS_SCAN_N_GO_ENABLED === true ||
    !targetConfig?.name?.includes('SNG'));
