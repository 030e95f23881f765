import { findProducts } from '@/components/product/findProducts';
import type { ModuleItem } from '@/services/home/records';
import type { Product } from '@/services/product/records';
import { toTimestamp } from '@/utils/dates/clock';
import { findCurrentStoreIdActivityModuleData } from '@/utils/express/hours';

const MAX_PRODUCTS = 15;

/** The search queries for an activity: its own products and categories, or else the category that its link opens. */
function queriesOf({ productCodes = [], categoryCodes = [], targetConfig }: ModuleItem) {
  if (productCodes.length > 0 || categoryCodes.length > 0) {
    const codes = productCodes.filter(Boolean).join(' ');
    return [...(codes ? [codes] : []), ...categoryCodes.filter(Boolean).map((code) => `::category:${code}`)];
  }
  const { contentType, value = '' } = targetConfig?.params ?? {};
  return contentType === 'HDEPLPAC' && value ? [`::allCategories:${value}`] : [];
}

interface Found {
  activity: ModuleItem;
  products: readonly Product[];
}

/**
 * The store's current activity with its products. It throws if there are none, so that the previous ones stay visible.
 */
export async function findActivity(activities: readonly ModuleItem[] = [], storeNumber?: string): Promise<Found> {
  const currentActivities = activities.filter(({ endDate }) => endDate && Date.now() < toTimestamp(endDate));
  const activity = findCurrentStoreIdActivityModuleData(currentActivities, storeNumber);
  const results = await Promise.all(
    (activity ? queriesOf(activity) : []).map((query) =>
      findProducts({
        query,
        storeNumber,
        currentPage: 0,
        pageSize: 10,
        sort: 'bestSeller',
        curr: 'HKD',
        fields: 'FULL',
        refresh: true,
        ignoreDistrict: true,
        ignoreSort: true,
      }),
    ),
  );
  const products = results.flat().slice(0, MAX_PRODUCTS);
  if (!activity || products.length === 0) throw new Error('This store has no activity');
  return { activity, products };
}
