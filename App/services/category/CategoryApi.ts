import { EnvConfig } from '@/config/EnvConfig';
import { PublicClient } from '@/services/http/clients';
import { getPublic } from '@/services/http/commerce';
import type { ApiResult } from '@/services/http/options';
import type { CategoryNode, CategoryTitle, MultiCategory } from './records';

export const CategoryApi = {
  /** The app's whole category menu. */
  getCategories: () =>
    PublicClient.get<{ success?: boolean; data?: readonly CategoryNode[] }>(
      `${EnvConfig.WpSchema}/item/v1.0.0/app/categories`,
    ),
  /** Loads one category's record, despite its name. */
  setCategoriesTitle: (options: { level?: string } | undefined, categoryCode: string | number, lang: string) =>
    getPublic<ApiResult<CategoryTitle>>(['categories', categoryCode], {
      level: options?.level,
      lang,
      $config: { newApi: true, action: '获取類別列表' },
    }),
  /**
   * A category and its subcategories with product counts, optionally for one delivery method only, or without empty
   * categories.
   */
  getMultiCategories: (categoryCode: string, storeNumber?: string, deliveryMode?: string, withoutEmpty?: boolean) =>
    getPublic<ApiResult<{ categories?: readonly MultiCategory[] }>>(['categories', 'multi', categoryCode], {
      storeNumber,
      deliveryMode,
      returnZeroProductCategories: withoutEmpty ? false : undefined,
      $config: { newApi: true, action: '获取多重類別列表' },
    }),
};
