/*
 * Measures a fling through a listing of thousands of products, the memory that it leaves in use,
 * and the time from a tap to the new quantity. `stockShelves` has to intercept the searches before
 * the page opens. The throttling is lifted while memory is measured, and is back on for the taps.
 */
import { whenRendered, flingThrough, openPhone } from './phone.mjs';

const PRODUCT_COUNT = 5000;

/** Answers every search with a single page of many products, copied from the shop's own. */
async function stockShelves(page) {
  let shelf;
  await page.route(/\/products\/search\?/, async (route) => {
    const response = await route.fetch();
    const answer = await response.json();
    const all = response
      .url()
      .replace(/query=[^&]*/, 'query=')
      .replace(/pageSize=\d+/, 'pageSize=1000');
    // Fetched once, from Node, so this request doesn't pass through the route again.
    shelf ??= (await (await fetch(all)).json()).products;
    // Repeats the shelf with unique codes: with 100 products, number 250 is a copy of number 50,
    // as `BP_250`.
    const products = Array.from({ length: PRODUCT_COUNT }, (_, index) => ({
      ...shelf[index % shelf.length],
      code: `BP_${index}`,
      deafultVariantCode: String(index),
    }));
    const pagination = { currentPage: 0, pageSize: PRODUCT_COUNT, totalResults: PRODUCT_COUNT };
    await route.fulfill({ response, json: { ...answer, products, pagination } });
  });
}

/**
 * Collects garbage first, so that the difference between two calls shows what is still held, in
 * MB.
 */
async function memory(page, cdp) {
  await cdp.send('HeapProfiler.collectGarbage');
  return page.evaluate(() => performance.memory.usedJSHeapSize / 1e6);
}

/** Flings through a long listing, then puts a product into the cart. */
export async function fling(browser, url, slowdown) {
  const phone = await openPhone(browser, slowdown);
  const { page, cdp, slowDown } = phone;
  await stockShelves(page);
  await page.goto(`${url}/products/03010000`);
  await page.evaluate(whenRendered, { selector: '[role=link]' });
  // Lets the app process the huge answer and its analytics first, which no real shopper would have to wait for.
  await page.waitForTimeout(7000);
  const before = await memory(page, cdp);
  await slowDown();
  const { longest, dropped, blank } = await flingThrough(phone, { way: 30_000, speed: 5000, selector: '[role=link]' });

  await slowDown(1);
  const after = await memory(page, cdp);
  await slowDown();
  // The function runs inside the page and can't see `id`, so it gets it as an argument. It returns
  // the page's own clock, which `whenRendered` counts from.
  const press = (id) =>
    page.evaluate((testId) => {
      const isOnScreen = (button) => {
        const { top } = button.getBoundingClientRect();
        // The list may also hold buttons beyond the edges of the screen, which is 844 points high.
        return top > 200 && top < 800;
      };
      [...document.querySelectorAll(`[data-testid=${testId}]`)].find(isOnScreen).click();
      return performance.now();
    }, id);
  // This tap isn't timed; it only brings up the quantity buttons.
  await press('btnPdpAddToCart');
  await page.evaluate(whenRendered, { selector: '[aria-label^="Quantity 1"]' });
  const from = await press('btnPlus');
  const added = await page.evaluate(whenRendered, { selector: '[aria-label^="Quantity 2"]', from });
  await page.close();
  return {
    'longest pause in a fling': longest,
    'frames dropped (%)': dropped,
    'frames without products': blank,
    'memory grown by (MB)': after - before,
    'tap on "+" to quantity': added,
  };
}
