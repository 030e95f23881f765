import { expect, it } from 'vitest';
import { ratingCommentsOf, type Rating } from './ratings';

it.each<[string, Rating | undefined, object]>([
  ['labels and text', { score: 3, labels: ['A', 'B'], comment: 'C' }, { score: 3, content: 'A.B.C' }],
  ['labels alone', { score: 1, labels: ['A', 'B'], comment: '' }, { score: 1, content: 'A.B.' }],
  ['text alone', { labels: [], comment: 'C' }, { score: 5, content: 'C' }],
  ['nothing', undefined, { score: 5, content: '' }],
])('sends %s as one comment', (_, rating, expected) => {
  const [comment] = ratingCommentsOf([{ itemCode: '1', name: 'Tea' }], { 1: rating }, 'Chan');
  expect(comment).toEqual({ author: 'Chan', itemCode: '1', itemName: 'Tea', ...expected });
});
