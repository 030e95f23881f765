import { expect, it } from 'vitest';
import removeBrTag, { replaceBrTag } from './summary/cleanText';
import { youtubeVideoOf } from './pictures/youtube';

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
])('finds the film in %s', (address, id) => expect(youtubeVideoOf(address)).toBe(id));
