import { K7_SCHEMA, WP_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { languageOf, type Language } from '../language';
import { brands, categories as departments, products, type Category } from '../product/catalogue';
import { findCollection } from '../product/collections';
import { listingBannerPath, iconPath, logoPath } from '../product/media';
import { listedRecord } from '../product/record';
import { stockIn, type Where } from '../product/stock';

const ROOT: Category = { code: '1', EN: 'All', ZT: '全部', art: '🛒', children: [...departments] };

const findCategory = (code: string, within: Category = ROOT): Category | undefined =>
  within.code === code
    ? within
    : within.children?.map((child) => findCategory(code, child)).find((category) => category !== undefined);

const productsIn = (category: Category) =>
  products.filter(({ isOption, categories }) => !isOption && (category === ROOT || categories.includes(category)));

/** The brands with the most products in the category. */
function hotBrands(category: Category, language: Language) {
  const stocked = productsIn(category);
  const share = new Map(brands.map((brand) => [brand, stocked.filter((product) => product.brand === brand).length]));
  return [...share]
    .filter(([, count]) => count > 0)
    .toSorted(([, a], [, b]) => b - a)
    .slice(0, 8)
    .map(([brand]) => ({ brandCode: brand.code, name: brand[language], url: logoPath(brand) }));
}

const isLiquor = ({ code }: Category) => code.startsWith('08');

/** The menu's record of a category, with all of its subcategories. */
const menuRecord = (category: Category, language: Language): object => ({
  categoryCode: category.code,
  name: category[language],
  iconUrl: iconPath(category.art),
  configJson: JSON.stringify(isLiquor(category) ? [{ id: 'alcoholModule' }] : []),
  ...(category.children && {
    hotBrands: hotBrands(category, language),
    subCategoryList: category.children.map((child) => menuRecord(child, language)),
  }),
});

const titleRecord = (category: Pick<Category, 'code' | Language>, language: Language) => ({
  code: category.code,
  name: category[language],
  url: `/c/${category.code}`,
});

/** The platform's record of a category: two levels deep, with the number of products in each. */
function countedRecord(
  category: Category,
  language: Language,
  where: Where,
  includesEmpty: boolean,
  depth = 2,
): object {
  const countIn = (one: Category) => productsIn(one).filter((product) => stockIn(product, where) > 0).length;
  const subcategories =
    depth > 0 ? (category.children ?? []).filter((child) => includesEmpty || countIn(child) > 0) : [];
  return {
    ...titleRecord(category, language),
    count: `${countIn(category)}`,
    allSubcategories: subcategories.map((child) => countedRecord(child, language, where, includesEmpty, depth - 1)),
  };
}

export function categoryRoutes({ app, commerce }: Hosts) {
  const menu = '/item/v1.0.0/app/categories';
  const backEnd = app.basePath(WP_SCHEMA + menu);
  backEnd.get('/', (c) =>
    c.json({ success: true, data: departments.map((category) => menuRecord(category, languageOf(c))) }),
  );
  backEnd.get('/:code/sub_categories', (c) => {
    const below = findCategory(c.req.param('code'))?.children ?? [];
    return c.json({ success: true, data: below.map((category) => menuRecord(category, languageOf(c))) });
  });
  commerce.get(`${WP_SCHEMA}${menu}/:code`, (c) => {
    const category = findCategory(c.req.param('code'));
    return c.json({ success: Boolean(category), data: category && menuRecord(category, languageOf(c)) });
  });

  const shop = commerce.basePath(K7_SCHEMA);
  shop.get('/categories/multi/:code', (c) => {
    const category = findCategory(c.req.param('code'));
    const { storeNumber, deliveryMode, returnZeroProductCategories } = c.req.query();
    const keepsEmpty = returnZeroProductCategories !== 'false';
    return c.json({
      categories: category ? [countedRecord(category, languageOf(c), { storeNumber, deliveryMode }, keepsEmpty)] : [],
    });
  });
  shop.get('/categories/:code', (c) => {
    const code = c.req.param('code');
    const category = findCategory(code) ?? findCollection(code);
    return category
      ? c.json(titleRecord(category, languageOf(c)))
      : c.json({ errors: [{ type: 'UnknownIdentifierError', message: 'No such category' }] }, 400);
  });

  shop.post(`${menu}/:code/item_list`, async (c) => {
    const { pageNo = 1, pageSize = 10 } = await c.req.json<{ pageNo?: number; pageSize?: number }>();
    const category = findCategory(c.req.param('code'));
    const categoryProducts = category ? productsIn(category) : [];
    const onPage = categoryProducts.slice((pageNo - 1) * pageSize, pageNo * pageSize);
    return c.json({
      success: true,
      data: onPage.map((product) => listedRecord(product, languageOf(c))),
      totalCount: categoryProducts.length,
    });
  });

  // Departments and their groups have a banner above their products. Other kinds of pages have their own routes.
  shop.get('/cms/pages', (c, next) => {
    const category = findCategory(c.req.query('code') ?? '');
    if (c.req.query('pageType') !== 'CategoryPage') return next();
    if (!category)
      return Promise.resolve(c.json({ errors: [{ type: 'CMSItemNotFoundError', message: 'No such page' }] }, 404));
    const hasBanner = category.children && category !== ROOT;
    const banner = {
      uid: `banner-${category.code}`,
      typeCode: 'SimpleResponsiveBannerComponent',
      mediaForMobile: { url: listingBannerPath(category.code, languageOf(c)) },
      urlLink: `/c/${category.code}`,
    };
    return Promise.resolve(
      c.json({
        title: category[languageOf(c)],
        contentSlots: {
          contentSlot: hasBanner
            ? [{ slotId: 'PLPHeaderBannerSlot', position: 'PLPHeaderBannerSlot', components: { component: [banner] } }]
            : [],
        },
      }),
    );
  });
}
