import { expect, it, vi } from 'vitest';
import { youtubeIdOf } from '@/components/product-page/pictures/youtube';
import removeBrTag, { replaceBrTag } from './summary/cleanText';
import { upcomingDate } from './summary/formatDeliveryDate';

it.each([
  ['Rice<br>Vinegar', 'RiceVinegar', 'Rice\nVinegar'],
  ['Rice<BR />Vinegar', 'RiceVinegar', 'Rice\nVinegar'],
  ['Rice * Vinegar', 'RiceVinegar', 'Rice\n* Vinegar'],
  ['5*5 cm', '5*5 cm', '5*5 cm'],
  [undefined, '', ''],
])('cleans %j', (text, joined, broken) => {
  expect([removeBrTag(text), replaceBrTag(text)]).toEqual([joined, broken]);
});

it.each([
  ['https://www.youtube.com/watch?v=abc', 'abc'],
  ['https://youtube-nocookie.com/watch?v=abc', 'abc'],
  ['https://media.larchmart.example/film.mp4?v=3', undefined],
  ['https://youtu.be/abc', undefined],
  ['film.mp4', undefined],
  [undefined, undefined],
])('finds the ID of the YouTube video in %s', (address, id) => expect(youtubeIdOf(address)).toBe(id));

it('accepts a delivery date until that day is over in Hong Kong', () => {
  vi.useFakeTimers({ now: new Date('2026-12-23T16:30:00Z') });
  const days = ['2026-12-24T00:00:00+08:00', '2026-12-23T15:00:00Z', '2027-01-01', 'soon', undefined];
  expect(days.map((day) => upcomingDate(day) !== undefined)).toEqual([true, false, true, false, false]);
  vi.useRealTimers();
});
