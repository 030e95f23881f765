import { expect, it } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { highlight, highlightHashtag } from './highlight';
import { suggestionsFor } from './suggestions';

it.each([
  ['Green Apples', 'APPLE', ['Green Apples', '', '']],
  ['green apples', 'APPLE', ['green ', 'APPLE', 's']],
  ['tea & tea', 'tea', ['', 'tea', ' & tea']],
  ['1.5l (c++)', 'c++', ['1.5l (', 'c++', ')']],
  ['Milk', 'milk', ['', 'Milk', '']],
])('finds what to highlight in %s for the typed text %s', (term, typed, parts) => {
  expect(highlight(term, typed)).toEqual(parts);
});

it.each([
  ['#fresh milk', 'MILK', ['#fresh ', 'milk', '']],
  ['fresh milk', 'milk', ['fresh milk', '', '']],
  ['#milk', '#MILK', ['', '#milk', '']],
])('finds what to highlight in the hashtag %s for the typed text %s', (tag, typed, parts) => {
  expect(highlightHashtag(tag, typed)).toEqual(parts);
});

it('suggests terms, a hashtag, and the categories with the most products, except for the whole shop', () => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { FACET_CATEGORY_CODE: 'category' } }));
  const place = (name: string, count: number) => ({
    code: name,
    name,
    count,
    query: { query: { value: `tea:mostRelevant:category:${name}` } },
  });
  const suggestions = suggestionsFor(
    'tea',
    {
      suggestions: ['a', 'b', 'c', 'd', 'e', 'f'].map((term) => ({ term })),
      hashTagList: ['#tea', '#more'],
      facets: [
        {
          code: 'category',
          values: [place('1', 99), place('02', 1), place('13010000', 5), place('04', 3), place('05', 2)],
        },
        {
          code: 'flagshipStore',
          values: [
            { name: 'Ours', count: 1 },
            { name: 'Theirs', count: 9 },
          ],
        },
        { code: 'productBrandCode', values: ['B1', 'B2', 'B3', 'B4', 'B5', 'B6'].map((name) => ({ name })) },
      ],
    },
    ['Ours'],
  );
  expect([suggestions.terms, suggestions.hashtag]).toEqual([['a', 'b', 'c', 'd'], '#tea']);
  expect(suggestions.categories.map(({ name }) => name)).toEqual(['13010000', '04', '05']);
  expect(suggestions.stores.map(({ name }) => name)).toEqual(['Ours']);
  expect(suggestions.brandCodes).toHaveLength(5);
});
