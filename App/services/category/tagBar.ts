import { I18n } from '@/i18n';
import { DeliveryModeType } from '@/utils/cart/modes';
import { CategoryApi } from './CategoryApi';
import type { MultiCategory } from './records';

/** The tags above an express listing: the whole category, then each subcategory that the store has products for. */
export async function getCategoryTagBarData(code: string, storeNumber?: string): Promise<MultiCategory> {
  const everything = { code, name: I18n.t('search.allItems'), allSubcategories: [], url: '' };
  const { data } = await CategoryApi.getMultiCategories(code, storeNumber, DeliveryModeType.HDE, true);
  const category = data.categories?.[0];
  return {
    code,
    name: '',
    ...category,
    allSubcategories: [everything, ...(category?.allSubcategories ?? [])],
  };
}
