/*
 * Serves the home page's film and draws its banners as SVG, in the size and wording that the
 * request asks for.
 */
import { serveStatic } from '@hono/node-server/serve-static';
import type { Hono } from 'hono';
import { sendImage, requestedSize } from '../product/media';
import { bannerPicture, findBanner } from './banners';

const USUAL = [720, 396];

/** Renders banners in any requested size. */
export function bannerImageRoutes(host: Hono) {
  host.get('/medias/home/film.mp4', serveStatic({ path: 'sandbox/home/film.mp4' }));
  // A name has only lower-case letters, so the split gives the name and at most one suffix:
  // "coupons-EN.svg" becomes "coupons" and "EN".
  host.get('/medias/home/:name{[a-z]+(-(EN|ZT|set))?\\.svg}', (c) => {
    const [name = '', language] = c.req.param('name').replace('.svg', '').split('-');
    const banner = findBanner(name);
    const [width = 0, height = 0] = requestedSize(c, USUAL);
    const wording = language === 'EN' || language === 'ZT' || language === 'set' ? language : undefined;
    return sendImage(c, banner && bannerPicture(banner, width, height, wording), [width, height]);
  });
}
