import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { ModuleItem, ModuleLanguage } from '@/services/home/records';
import AppStore from '@/store/AppStore';

export interface QuickLink {
  icon?: string;
  label: string;
  target?: ModuleLinkParams;
  /** The kind of link, from the older `targetConfig`. */
  name: string;
}

/** A quick link in a language. A missing text or icon is taken from the other language. */
export const localizedQuickLink = (
  { uri, text, targetConfigV2, targetConfig }: ModuleItem,
  lang: ModuleLanguage,
): QuickLink => ({
  icon: uri?.[lang] || uri?.zt || uri?.en,
  label: text?.[lang] || text?.zt || text?.en || '',
  target: targetConfigV2?.[lang],
  name: targetConfig?.name ?? '',
});

/** Whether there is something to show. Links to Scan & Go also require that it is enabled. */
export const isQuickLinkShown = ({ text, uri, targetConfig }: ModuleItem) =>
  Boolean(text ?? uri) &&
  (AppStore.getState().base.buConfig?.SCAN_AND_GO?.IS_SCAN_N_GO_ENABLED === true ||
    !targetConfig?.name?.includes('SNG'));
