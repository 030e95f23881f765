import type { CustomModuleConfig, ModuleItem, QuickLinkGroupType } from '@/services/home/records';

type Modules = readonly CustomModuleConfig[];

/** The links that follow the home page's tabs. */
export const quickLinksOf = (modules: Modules = []): readonly ModuleItem[] =>
  (modules.find(({ id }) => id === 'quickLinkButtonModule')?.config?.itemList ?? []).filter(Boolean);

/** Whether any link is new or was changed. False on the first visit, when all of them are new. */
export function haveQuickLinksChanged(before: Modules = [], after: Modules = []) {
  if (before.length === 0) return false;
  const known = quickLinksOf(before);
  return quickLinksOf(after).some(({ modifiedTime }, place) => modifiedTime !== known[place]?.modifiedTime);
}

export interface QuickLinkSection {
  id: string;
  groupTitle: string;
  iconList: readonly ModuleItem[];
  sequence?: number;
}

/** The links grouped into sections, with ungrouped ones at the end. */
export function getNavigationModuleBottomSheetData(
  items: readonly ModuleItem[] = [],
  groups: readonly QuickLinkGroupType[] = [],
  languageKey: string,
): QuickLinkSection[] {
  const sections = new Map<string, Omit<QuickLinkSection, 'iconList'>>();
  for (const { id, sequence, details = [] } of groups)
    if (id)
      sections.set(id, {
        id,
        groupTitle: details.findLast((detail) => detail.languageKey === languageKey)?.value ?? '',
        sequence,
      });
  const sortedSections = [...sections.values()].toSorted(
    (a, b) => (a.sequence || Number.MAX_VALUE) - (b.sequence || Number.MAX_VALUE),
  );
  return [
    ...sortedSections.map((section) => ({
      ...section,
      iconList: items.filter(({ quickLinkGroup }) => quickLinkGroup === section.id),
    })),
    {
      id: 'deafaultList',
      groupTitle: '',
      iconList: items.filter(({ quickLinkGroup = '' }) => !sections.has(quickLinkGroup)),
      sequence: undefined,
    },
  ];
}
