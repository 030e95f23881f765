import { expect, it } from 'vitest';
import { createSandbox } from '../app';

it.each([
  ['an iPhone', 'image/*,*/*;q=0.8', ' xlink:href="data:image/png;base64,iVBORw0KGgo'],
  ['a browser', 'image/avif,image/webp,*/*;q=0.8', ' href="data:image/webp;base64,UklGR'],
])('sends %s a product’s image in a format that it can render', async (_, Accept, art) => {
  const answer = await createSandbox().commerce.request('/medias/products/301000-0.svg', { headers: { Accept } });
  const picture = await answer.text();
  expect(picture).toContain(art);
  expect(picture.match(/(?<=data:image\/)\w+/g)?.every((format) => art.includes(format))).toBe(true);
});
