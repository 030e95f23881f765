import { logIn } from './checkout.mjs';
import { whenRendered, openPhone } from './phone.mjs';

/** Every answer takes a second, so that the time tells how many are waited for one after the other. */
const SLOW = 'delay=1000&except=/medias';

/** A member opens the express shop by its address, and waits until something can be bought. */
export async function express(browser, url, slowdown) {
  const { page, slowDown } = await openPhone(browser, slowdown);
  const buy = { selector: '[data-testid=btnPdpAddToCart]' };
  await logIn(page, url);
  // The first visit opens a cart.
  await page.goto(`${url}/express`);
  await page.evaluate(whenRendered, buy);
  await page.context().addCookies([{ name: 'sandbox-failure', value: SLOW, url }]);
  await slowDown();
  await page.goto(`${url}/express`, { waitUntil: 'commit' });
  const time = await page.evaluate(whenRendered, buy);
  await page.close();
  return { 'express shop by its address, answers take 1 s': time };
}
