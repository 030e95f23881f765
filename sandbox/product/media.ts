import type { Context, Hono } from 'hono';
import type { Language } from '../language';
import { adaptSvgForIPhone } from './adaptSvgForIPhone';
import { stripBpPrefix, brands, findProduct, products, type Brand, type Product } from './catalogue';
import {
  listingBannerPicture,
  colourPicture,
  emojiFileName,
  iconPicture,
  LOGO_SIZE,
  logoPicture,
  productPicture,
} from './pictures';
import { promotionsOf } from './promotions';

const FONTS = "Rubik,Roboto,'PingFang HK','Noto Sans CJK HK','Noto Sans HK',sans-serif";

export const productPath = (code: string, index: number) => `/medias/products/${stripBpPrefix(code)}-${index}.svg`;
export const iconPath = (art: string) => `/medias/icons/${emojiFileName(art)}.svg`;
export const logoPath = ({ code }: Brand) => `/medias/brands/${code}.svg`;
export const colourPath = (colour: string) => `/medias/colours/${colour.slice(1)}.svg`;
export const listingBannerPath = (category: string, language: Language) =>
  `/medias/banners/${category}-${language}.svg`;

/** Images are available in any size: "imageresize" is the requested width and height in pixels. */
export const requestedSize = (c: Context, usual: number[]) =>
  (c.req.query('imageresize') ?? usual.join('_')).split('_').map((side) => Number(side) || 400);

export function sendImage(c: Context, content: string | undefined, field = [400, 400]) {
  if (!content) return c.notFound();
  const [width, height] = requestedSize(c, field);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${field.join(' ')}" font-family="${FONTS}" text-anchor="middle">${content}</svg>`;
  // iPhones send "image/*" first, browsers list the formats that they prefer, and Android lists none.
  const isIPhone = c.req.header('Accept')?.startsWith('image/*');
  return c.body(isIPhone ? adaptSvgForIPhone(svg) : svg, 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=3600',
  });
}

export function mediaRoutes(commerce: Hono) {
  const pictures = commerce.basePath('/medias');
  pictures.get('/products/:name{\\d+-\\d\\.svg}', (c) => {
    const [code = '', index] = c.req.param('name').replace('.svg', '').split('-');
    const product = findProduct(code);
    const picture = product && productPicture(product, Number(index));
    // Small images leave out the label: it is unreadable there, and takes browsers longer to render than everything
    // else.
    const [width = 0] = requestedSize(c, [400, 400]);
    return sendImage(c, width < 80 ? picture?.replace(/<text.*?<\/text>/gs, '') : picture);
  });
  pictures.get('/icons/:name{[\\da-f-]+\\.svg}', (c) =>
    sendImage(c, iconPicture(c.req.param('name').replace('.svg', ''))),
  );
  pictures.get('/colours/:name{[\\da-f]{6}\\.svg}', (c) =>
    sendImage(c, colourPicture(c.req.param('name').slice(0, 6))),
  );
  pictures.get('/brands/:name{\\w+\\.svg}', (c) => {
    const brand = brands.find(({ code }) => `${code}.svg` === c.req.param('name'));
    return sendImage(c, brand && logoPicture(brand), LOGO_SIZE);
  });
  // Banners of categories, brands and promotions.
  pictures.get('/banners/:name{\\w+-(EN|ZT)\\.svg}', (c) => {
    const [code = '', language] = c.req.param('name').replace('.svg', '').split('-');
    const namesOf = (product: Product) => [...product.categories, product.brand, ...promotionsOf(product)];
    const matchingProducts = products.filter((product) => namesOf(product).some((one) => one.code === code));
    const name = matchingProducts[0] && namesOf(matchingProducts[0]).find((one) => one.code === code);
    const arts = [...new Set(matchingProducts.map(({ picture }) => picture.art))].slice(0, 4);
    return sendImage(c, name && listingBannerPicture(name[language === 'ZT' ? 'ZT' : 'EN'], arts), [1000, 400]);
  });
}
