import type { Product } from '../product/catalogue';
import data from './stamps.json';

/**
 * The stamps that a purchase earns in each campaign: one for every so many dollars, in some campaigns only in certain
 * categories.
 */
export const stampsFor = (charged: readonly { line: { product: Product }; total: number }[]) =>
  data.campaigns.flatMap(({ estampCampaignCode: code, title, dollars, categories: counted }) => {
    const spent = charged
      .filter(({ line }) => !counted || line.product.categories.some((category) => counted.includes(category.code)))
      .reduce((sum, { total }) => sum + total, 0);
    const balance = Math.floor(spent / dollars);
    return balance > 0 ? [{ code, title, balance }] : [];
  });
