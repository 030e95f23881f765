import type { CategoryNode } from '@/services/category/records';

export interface CategoryBarEntry extends Pick<CategoryNode, 'categoryCode' | 'name' | 'iconUrl'> {
  /** The category's depth in the menu, starting from 0. */
  level?: number;
}
type Entries = readonly CategoryBarEntry[];

const none: Entries = [];
export const normalizeCategoryBarCategories = (categories?: Entries): Entries =>
  Array.isArray(categories) ? categories : none;

interface Listed {
  categories?: Entries;
  level?: number;
  isMainCategory?: boolean;
  /** The parent category of all of them. */
  levelTwoCateCode: string;
  iconUrl?: string;
}
/** The entries of a category bar. Except for main categories, the first is "All", which lists the parent category. */
export function categoryBarEntries(
  { categories, level = 0, isMainCategory, levelTwoCateCode, iconUrl }: Listed,
  all: string,
) {
  const entries = normalizeCategoryBarCategories(categories);
  if (entries.length === 0 || level < 1 || isMainCategory) return entries;
  return [{ categoryCode: levelTwoCateCode, name: all, iconUrl: iconUrl ?? entries[0]?.iconUrl }, ...entries];
}

export const getCategoryBarActiveIndex = (entries: Entries, code: string) =>
  entries.findIndex(({ categoryCode }) => categoryCode === code);

/** Centres a chip in its row. */
export const getCenteredCategoryScrollParams = (index: number) => ({ animated: true, index, viewPosition: 0.5 });

interface Bar {
  activeIndex: number;
  categoryCount: number;
  /** Including the gap after it. */
  itemWidth: number;
  viewportWidth: number;
}
/** The scroll offset that centres the active tile. */
export function getCategoryBarOffset({ activeIndex, categoryCount, itemWidth, viewportWidth }: Bar) {
  const most = Math.max(0, categoryCount * itemWidth - viewportWidth);
  return Math.min(most, Math.max(0, itemWidth * activeIndex - (viewportWidth - itemWidth) / 2));
}

/** Whether a category's list of modules includes the legal warning about alcohol. */
export function hasAlcoholModule(configJson?: string) {
  try {
    const modules: unknown = JSON.parse(configJson || '[]');
    return Array.isArray(modules) && modules.some((module) => module?.id === 'alcoholModule');
  } catch {
    return false;
  }
}
