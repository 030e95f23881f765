import { describe, expect, it } from 'vitest';
import { isNullBool } from '@/utils/NullCheckUtils';
import { FlatListDataType } from './enums';
import {
  encodeQueryParams,
  getQueryDataFromQuery,
  getQuerySortFromQuery,
  getRangeByQueryItem,
  parseFinalURLToParams,
  replaceSortStrings,
} from './query';
import { addCustomComponentHelper, addItemToList, fillEmptySpaceItem, getItemSpaceProps, type RowItem } from './rows';
import { queryTextOf } from './search';
import { getDefaultSliderValue, getSliderValue } from './slider';

it('treats only undefined, null and false as an unset flag', () => {
  expect([undefined, null, false, true, 0].map(isNullBool)).toEqual([true, true, true, false, false]);
});

describe('queries', () => {
  it('begin with text and sort, followed by the conditions', () => {
    const query = ':relevance:category:C1:brand:B2';
    expect(getQuerySortFromQuery(query)).toEqual(['', 'relevance']);
    expect(getQueryDataFromQuery(query)).toEqual(['category', 'C1', 'brand', 'B2']);
  });

  it.each([
    ['::code:A', ':new:code:A'],
    ['shampoo:relevance:brand:X', 'shampoo:new:brand:X'],
    ['a%3Aold%3abrand%3AX:1', 'a%3Anew%3abrand%3AX:1'],
    ['shampoo:relevance', 'shampoo:relevance'],
  ])('%s with another sort becomes %s', (query, sorted) => expect(replaceSortStrings(query, 'new')).toBe(sorted));

  it.each([
    ':relevance:brand:A%26B:priceValue:[10 TO 20]',
    encodeURIComponent(':relevance:brand:A%26B:priceValue:[10 TO 20]'),
  ])('are read from %s', (value) =>
    expect(queryTextOf({ query: { value } })).toBe(':relevance:brand:A%26B:priceValue:[10 TO 20]'),
  );

  it.each([
    ['p?query=:relevance:brand:A&B&fields=FULL', 'p?query=:relevance:brand:A%26B&fields=FULL'],
    ['p?query=牛奶:x:a b', 'p?query=%E7%89%9B%E5%A5%B6:x:a%20b'],
    ['p?query=a b', 'p?query=a b'],
    ['p?query=&a=x:y z', 'p?query=&a=x:y z'],
    ['p?text=a:b c', 'p?text=a:b c'],
  ])('%s is encoded as %s', (request, encoded) => expect(encodeQueryParams(request)).toBe(encoded));

  it.each([
    [
      'p?a=1&b&c=x=y&=z&a=2',
      'p',
      [
        ['query', ''],
        ['a', '2'],
        ['c', 'x=y'],
      ],
    ],
    [
      'p?query=why?&page=1',
      'p',
      [
        ['query', 'why?'],
        ['page', '1'],
      ],
    ],
    ['p', 'p', [['query', '']]],
  ])('%s is split into path and parameters', (request, path, pairs) => {
    const { tempPath, params } = parseFinalURLToParams(request);
    expect([tempPath, Object.entries(params)]).toEqual([path, pairs]);
  });

  it.each(['[10 TO 250]', '%5B10+TO+250%5D', '%5B10%20TO%20250%5D', '[10.5 TO 250.9]'])('%s is a range', (range) =>
    expect(getRangeByQueryItem(range)).toEqual([10, 250]),
  );
});

it('enables a slider only if its range is not empty', () => {
  const slider = (total: [number, number]) => {
    const { values, minMax, enabledClick } = getSliderValue(
      'price',
      [{ code: 'price', range: [12, 13] }],
      [{ name: 'price', range: total }],
    );
    return [values, minMax, enabledClick];
  };
  expect(slider([12.3, 12.9])).toEqual([[12, 13], [12, 13], true]);
  const still = [[0, 1], [0, 1], false];
  expect([slider([5, 5]), slider(getDefaultSliderValue())]).toEqual([still, still]);
  expect(getSliderValue('price', [], []).enabledClick).toBe(false);
});

describe('rows', () => {
  it.each([
    [2, 1, 1],
    [3, 3, 0],
    [3, 4, 2],
    [3, 0, 2],
  ])('of %d columns with %d used get %d empty cells', (columns, used, cells) => {
    const row: RowItem[] = [];
    fillEmptySpaceItem(row, columns, used);
    expect(row).toEqual(Array(cells).fill({ type: FlatListDataType.NullContent, column: 1 }));
  });

  it('mark the items at their edges, and insert custom components at their positions', () => {
    const product = (column: number) => ({ type: FlatListDataType.ProductData, column });
    const row: RowItem[] = [];
    addItemToList(row, product(1), 2);
    addItemToList(row, product(2), 2);
    expect(row).toEqual([
      { ...product(1), isLeft: true },
      { ...product(2), isLeft: true, isRight: true },
    ]);

    const items: RowItem[] = [];
    const cursor = { value: 0 };
    const entries = [
      { index: 1, component: 'a' },
      { index: 1, component: 'b', componentVolume: 1 },
      { index: 4, component: 'c' },
    ];
    for (const position of [0, 1, 1, 4]) addCustomComponentHelper(2, cursor, position, items, entries);
    expect(items.map(({ data, column }) => [data, column])).toEqual([
      ['a', 2],
      ['b', 1],
      ['c', 2],
    ]);
    expect(cursor.value).toBe(3);
  });

  const padding = { padding: 10, onlyApplyInProduct: true };
  it.each([
    ['the left cell of the first row', [false, 0, 6, true, false, 2, padding, 8, 8], [10, 4, undefined, 4]],
    ['a right cell further down', [false, 3, 6, false, true, 2, padding, 8, 8], [4, 10, 4, 4]],
    ['a cell of the last row', [false, 5, 6, false, false, 2, padding, 8, 8], [4, 4, 4]],
    ['the first card of a line', [true, 0, 6, false, false, 0, padding, 8], [10, 4]],
    ['the last card of a line', [true, 5, 6, false, false, 0, padding, 8], [4, 10]],
    ['a list with its own padding', [false, 3, 6, true, false, 2, { padding: 10 }, 8], [0, 4]],
  ] as [string, Parameters<typeof getItemSpaceProps>, number[]][])('%s has its margins', (_, place, margins) => {
    const [marginLeft, marginRight, marginTop, marginBottom] = margins;
    expect(getItemSpaceProps(...place)).toEqual({ marginLeft, marginRight, marginTop, marginBottom });
  });

  it('leaves a list shorter than a row without margins', () => {
    expect(getItemSpaceProps(false, 0, 1, true, false, 2, padding, 8, 8)).toBeUndefined();
  });
});
