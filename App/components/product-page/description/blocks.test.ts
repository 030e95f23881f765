import { expect, it } from 'vitest';
import '@/store';
import { descriptionBlocksOf } from './blocks';

const features = (values: Record<string, string>) => ({
  features: Object.entries(values).map(([name, value]) => ({ name, featureValues: [{ value }] })),
});
const read = (
  ...[product, isFlashSale = false, chain]: [Parameters<typeof descriptionBlocksOf>[0], boolean?, string?]
) =>
  descriptionBlocksOf(product, isFlashSale, chain).map(
    ({ label, value, isRow }) => `${label}: ${value}${isRow ? ' |' : ''}`,
  );

it("groups the critics' ratings, and does not mistake additives for critics", () => {
  const wine = features({
    zuduRatingWS: 'WS 90',
    zuduRatingRP: 'RP 92',
    zuduIngredients: 'Oil, BHA',
    zuduGrape: 'Shiraz',
    zuduRatingJH: 'none',
  });
  expect(read({ description: '<p>Dark</p>', classifications: [wine] })).toEqual([
    'Product details: <p>Dark</p>',
    'Ingredients: Oil, BHA',
    'Critics’ ratings: RP 92 WS 90',
    'JH rating: none',
    'Grape: Shiraz',
  ]);
});

it('starts with the tips in a flash sale, and shows the other attributes in rows', () => {
  const tea = features({ zuduInformativeText3: 'Japan', zuduTipsAdviceHtml: 'Steep briefly' });
  expect(read({ description: 'Green', classifications: [tea] }, true)).toEqual([
    ': Green',
    ': Steep briefly',
    'Country of origin: Japan |',
  ]);
});

it('finds the attributes of liquor in any classification', () => {
  const classifications = [features({ zuduInformativeText3: 'Chile' }), features({ zuduIngredients: 'Grapes' })];
  expect(read({ classifications })).toEqual(['Country of origin: Chile']);
  expect(read({ classifications, zuduIsAdultOnly: true })).toEqual(['Country of origin: Chile', 'Ingredients: Grapes']);
});

it("reads the sister chain's own attributes, but only for its own products", () => {
  const extras = JSON.stringify([{ name: 'Warranty', value: 'One year' }]);
  const classifications = [
    features({ zuduHalvard: extras, zuduUses: 'Wrong' }),
    features({ zuduInformativeText3: 'Korea', zuduUses: 'Daily' }),
  ];
  expect(read({ supplierCode: 'H12', classifications }, false, 'H11, H12')).toEqual([
    'Country of origin: Korea',
    'Warranty: One year',
    'How to use: Daily',
  ]);
  for (const supplierCode of ['', undefined, 'H1'])
    expect(read({ supplierCode, classifications }, false, 'H11,H12')).toEqual(['How to use: Wrong']);
});
