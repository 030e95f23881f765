/*
 * Draws the preview with different numbers of products and reads back what each tile shows: a
 * picture, a heart, a count or nothing.
 */
import { render } from '@testing-library/react';
import { expect, it } from 'vitest';
import '@/store';
import { ListPreview } from './ListPreview';

const PICTURE = /\/(\w+)\.jpg/;

it.each([
  ['nothing', 0, false, ['', 'heart', '', '']],
  ['one product', 1, false, ['p0', 'heart', '', '']],
  ['three products', 3, false, ['p0', 'p1', 'p2', '']],
  ['three products in the small size', 3, true, ['p0', 'p1', 'p2']],
  ['four products', 4, false, ['p0', 'p1', 'p2', 'p3']],
  ['five products', 5, false, ['p0', 'p1', 'p2', '+2']],
  ['five products in the small size', 5, true, ['p0', 'p1', 'p2', '+ 2']],
])('shows %s', (_, total, isSmall, tiles) => {
  const products = Array.from({ length: total }, (__, place) => ({
    code: `${place}`,
    images: [{ url: `/p${place}.jpg` }],
  }));
  const { container } = render(
    <ListPreview id="card" title="Picnic" total={total} products={products} isSmall={isSmall} onPress={() => {}} />,
  );
  // The title and count are the first hidden element, and the row of pictures is the second.
  const row = container.querySelectorAll('[aria-hidden=true]')[1];
  // Text is read first, because the tile with the count also holds a picture. Markup with neither
  // text nor a product picture is the heart.
  const drawn = [...(row?.children ?? [])].map(
    (tile) => tile.textContent || PICTURE.exec(tile.innerHTML)?.[1] || (tile.innerHTML && 'heart'),
  );
  expect(drawn).toEqual(tiles);
});
