import { expect, it } from 'vitest';
import { createSandbox } from '../app';

const { app, commerce } = createSandbox();

interface MenuNode {
  categoryCode: string;
  name: string;
  configJson: string;
  subCategoryList?: MenuNode[];
}
interface CountedNode {
  code: string;
  count: string;
  allSubcategories: CountedNode[];
}

it('has the same categories in the menu and in the counts, in the requested language', async () => {
  const answer = await app.request('/app-web/zuvar/item/v1.0.0/app/categories', {
    headers: { 'Accept-Language': 'ZT' },
  });
  const { data } = (await answer.json()) as { data: MenuNode[] };
  expect(data.map(({ name }) => name)).toContain('蔬果');
  expect(data.filter(({ configJson }) => configJson.includes('alcoholModule')).map(({ name }) => name)).toEqual([
    '酒類',
  ]);

  const counted = await commerce.request('/api/v2/zuvar/categories/multi/1');
  const { categories } = (await counted.json()) as { categories: CountedNode[] };
  expect(categories[0]?.allSubcategories.map(({ code }) => code)).toEqual(data.map(({ categoryCode }) => categoryCode));
});

it('counts express products, and leaves out empty categories on request', async () => {
  const count = async (query: string) => {
    const answer = await commerce.request(`/api/v2/zuvar/categories/multi/14000000?${query}`);
    return ((await answer.json()) as { categories: CountedNode[] }).categories[0];
  };
  const express = 'deliveryMode=HomeExpressDelivery-zuvar';
  expect(await count('')).toMatchObject({ allSubcategories: [{ code: '14010000' }] });
  expect(await count(express)).toMatchObject({ count: '0', allSubcategories: [{ code: '14010000', count: '0' }] });
  expect(await count(`${express}&returnZeroProductCategories=false`)).toMatchObject({ allSubcategories: [] });
});
