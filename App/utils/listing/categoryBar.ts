import type { CategoryNode } from '@/services/category/records';

export interface CategoryBarEntry extends Pick<CategoryNode, 'categoryCode' | 'name' | 'iconUrl'> {
  level?: number;
}
type Entries = readonly CategoryBarEntry[];

export const getCategoryBarActiveIndex = (entries: Entries, code: string) =>
  entries.findIndex(({ categoryCode }) => categoryCode === code);

interface Bar {
  activeIndex: number;
  categoryCount: number;
  /** With the gap behind it. */
  itemWidth: number;
  viewportWidth: number;
}
/** How far a row of tiles is to be scrolled for the active one to stand in the middle. */
export function getCategoryBarOffset({ activeIndex, categoryCount, itemWidth, viewportWidth }: Bar) {
  const most = Math.max(0, categoryCount * itemWidth - viewportWidth);
  return Math.min(most, Math.max(0, itemWidth * activeIndex - (viewportWidth - itemWidth) / 2));
}

/** Whether a list of modules, as categories carry it, has the legal warning about alcohol. */
export function hasAlcoholModule(configJson?: string) {
  try {
    const modules: unknown = JSON.parse(configJson || '[]');
    return Array.isArray(modules) && modules.some((module) => module?.id === 'alcoholModule');
  } catch {
    return false;
  }
}
