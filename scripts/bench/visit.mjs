import { openPhone } from './phone.mjs';

/**
 * Runs inside the page: resolves with the times at which the tabs appeared and a banner's image had loaded in the
 * middle of the screen.
 */
const firstBanner = () =>
  new Promise((resolve, reject) => {
    let tabs;
    setTimeout(() => reject(new Error('No banner came')), 90_000);
    const isVisible = (picture) => {
      const { left, right } = picture.getBoundingClientRect();
      return picture.complete && picture.naturalWidth > 0 && left < innerWidth / 2 && right > innerWidth / 2;
    };
    const observe = () => {
      if (document.querySelector('[role=tab]')) tabs ??= performance.now();
      const pictures = [...document.querySelectorAll('[data-testid=homeViewHeroBannerCarouselItem] img')];
      if (pictures.some(isVisible)) resolve({ tabs, banner: performance.now() });
      else requestAnimationFrame(observe);
    };
    observe();
  });

/** A first visit on a slow mobile connection: 400 kbit/s, with a latency of 300 ms. */
export async function visit(browser, url, slowdown) {
  const { page, cdp, slowDown } = await openPhone(browser, slowdown);
  await slowDown();
  await cdp.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 300,
    downloadThroughput: 50_000,
    uploadThroughput: 50_000,
  });
  await page.goto(url, { waitUntil: 'commit' });
  const { tabs, banner } = await page.evaluate(firstBanner);
  await page.close();
  return { 'first tab on a slow line': tabs, 'first banner on a slow line': banner };
}
