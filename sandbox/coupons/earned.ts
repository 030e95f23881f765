import type { Product } from '../product/catalogue';
import data from './stamps.json';

/** The stamps that a purchase brings in each campaign: one for a certain number of dollars, in some only for certain goods. */
export const stampsFor = (charged: readonly { line: { product: Product }; total: number }[]) =>
  data.campaigns.flatMap(({ estampCampaignCode: code, title, dollars, categories: counted }) => {
    const spent = charged
      .filter(({ line }) => !counted || line.product.categories.some((category) => counted.includes(category.code)))
      .reduce((sum, { total }) => sum + total, 0);
    const balance = Math.floor(spent / dollars);
    return balance > 0 ? [{ code, title, balance }] : [];
  });
