import { expect, it } from 'vitest';
import { isTapGesture, slidesOf } from './slides';

const picture = (galleryIndex: number, format: string, more = {}) => ({
  imageType: 'GALLERY',
  galleryIndex,
  format,
  url: `/${galleryIndex}-${format}`,
  ...more,
});
const film = { mimeType: 'video/mp4', previewImageURL: '/still' };

it('shows each image once in its largest size, and only videos with a preview image', () => {
  const slides = slidesOf([
    picture(1, 'product'),
    picture(1, 'zoom', { imageType: 'PRIMARY' }),
    picture(2, 'product'),
    picture(2, 'thumbnail'),
    picture(3, 'product', { imageType: 'PRIMARY' }),
    picture(4, 'product', { url: '' }),
    picture(5, 'film', film),
    picture(6, 'film', { ...film, previewImageURL: '' }),
  ]);
  expect(slides).toEqual([
    { index: 0, url: '/1-zoom' },
    { index: 1, url: '/2-product' },
    { index: 2, url: '/still', videoUrl: '/5-film' },
  ]);
});

it('distinguishes a tap from a swipe', () => {
  const start = { pageX: 100, pageY: 50 };
  expect(isTapGesture(start, { pageX: 102, pageY: 48 })).toBe(true);
  expect(isTapGesture(start, { pageX: 97, pageY: 50 })).toBe(false);
  expect(isTapGesture(start, { pageX: 100, pageY: 53 })).toBe(false);
  // Pressing Enter has no position.
  expect(isTapGesture({}, {})).toBe(true);
});
