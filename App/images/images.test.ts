import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';

// Other apps have crashed inside iOS on SVG images with `opacity`. `fill-opacity` and `stroke-opacity` avoid that.
it('has no image on which iPhones may crash', () => {
  const images = readdirSync(__dirname, { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.svg'));
  expect(images).not.toEqual([]);
  expect(images.filter((name) => readFileSync(join(__dirname, name), 'utf8').includes(' opacity='))).toEqual([]);
});
