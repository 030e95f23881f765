import pages from '../promotions/pages.json';
import type { Product, Text } from './catalogue';
import { hasDeal } from './promotions';
import promotions from './promotions.json';

interface Collection extends Text {
  code: string;
  holds: (product: Product) => boolean;
}

/** Lists that are requested as if they were categories: by badge, promotion or theme. */
const collections: readonly Collection[] = [
  { code: '1', EN: 'All', ZT: '全部', holds: () => true },
  { code: 'newIn', EN: 'New in', ZT: '新品上架', holds: ({ marks }) => marks.includes('zuduNewInIcon') },
  {
    code: 'bestSeller',
    EN: 'Best sellers',
    ZT: '人氣之選',
    holds: ({ marks }) => marks.includes('zudubestSellerIcon'),
  },
  ...promotions.map(({ deal, EN, ZT }) => ({
    code: deal,
    EN,
    ZT,
    holds: (product: Product) => hasDeal(product, deal),
  })),
  ...Object.entries(pages.single).map(([code, { EN, ZT, categories }]) => ({
    code,
    EN,
    ZT,
    holds: (product: Product) => product.categories.some((category) => categories.includes(category.code)),
  })),
];
export const findCollection = (wanted: string) => collections.find(({ code }) => code === wanted);
