import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { CmsComponent } from '@/services/product/pageRecords';
import type { RootState } from '@/store/reducers';
import type { CustomModuleProps } from '../props';

/** A component of the tab's CMS page that belongs to a module. */
export interface LinkedComponent extends CmsComponent {
  title?: string;
  titleLink?: { parents?: string; localizedUrl?: string; url?: string };
  /** Lists, or comma-separated strings. */
  productCodes?: unknown;
  categoryCodes?: unknown;
}

const noComponents: readonly LinkedComponent[] = [];

/** The components with the module's `selectedUid`, in the order of the page. */
export function useLinkedComponents({ config: { selectedUid }, pageLabelOrId, cmsResponse }: CustomModuleProps) {
  const general = useSelector(({ search }: RootState) => search.cmsResponse);
  const page = pageLabelOrId ? cmsResponse : general;
  return useMemo(() => {
    if (!selectedUid) return noComponents;
    const components = page?.contentSlots?.contentSlot?.flatMap((slot) => slot.components?.component ?? []) ?? [];
    return (components as readonly LinkedComponent[]).filter(
      ({ uid, titleLink }) => uid === selectedUid || titleLink?.parents === selectedUid,
    );
  }, [page, selectedUid]);
}

export function parseCodeList(value: unknown): readonly string[] {
  if (typeof value === 'string') return value.split(/[\s,]+/).filter(Boolean);
  return Array.isArray(value) ? value.map(String) : [];
}
