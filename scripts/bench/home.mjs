import { whenRendered, flingThrough, openPhone } from './phone.mjs';

/**
 * Measures the time from the first tab to the home page's first rows, a fling through the page, and the change to its
 * next tab.
 */
export async function home(browser, url, slowdown) {
  const phone = await openPhone(browser, slowdown);
  const { page, slowDown } = phone;
  await slowDown();
  await page.goto(url, { waitUntil: 'commit' });
  const tabs = await page.evaluate(whenRendered, { selector: '[role=tab]' });
  const rows = await page.evaluate(whenRendered, { selector: '[data-testid=homeViewHeroBannerCarouselItem] img' });
  await page.waitForTimeout(4000);

  const { longest, dropped } = await flingThrough(phone, { way: 6000, speed: 4000 });

  const from = await page.evaluate(() => {
    [...document.querySelectorAll('[role=tab]')].find(({ textContent }) => textContent === 'Fresh').click();
    return performance.now();
  });
  const nextTab = await page.evaluate(whenRendered, { selector: 'img[src*="/greens-"]', from });
  await page.close();
  return {
    'first tab to first rows': rows - tabs,
    'longest pause in a fling (home)': longest,
    'frames dropped (home, %)': dropped,
    'next tab of the home page': nextTab,
  };
}
