import { expect, it } from 'vitest';
import { filterData } from '@/utils/listing/filterData';
import { itemFilterResult } from './itemFilterResult';

const option = (queryCode: string, checked = true) => ({ conditionCode: 'f', queryCode, checked });

it('builds search terms from the selected options only', () => {
  expect(itemFilterResult(filterData({ itemBrands: [option('A', false)], priceRange: { min: 3, max: 9 } }))).toEqual(
    {},
  );
  const brandCode = ':new:productBrandCode:B1:f:A';
  const lists = filterData({
    itemBrands: [
      { ...option('A'), brandCode },
      { ...option('B'), brandCode },
      { name: 'Added', checked: true },
    ],
    itemTypes: [option('T')],
    itemScores: [option('5')],
    isSDD: true,
    priceRange: { min: 3, max: 9, currMin: 3, currMax: 8 },
  });
  expect(itemFilterResult(lists)).toEqual({
    brand: [':productBrandCode:B1:f:A', ':f:B'],
    buyItAgain: [':f:T'],
    advancedType: [':f:T'],
    isSDD: true,
    priceLimit: { min: 3, max: 8 },
  });
});
