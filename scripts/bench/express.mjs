import { logIn } from './checkout.mjs';
import { whenRendered, openPhone } from './phone.mjs';

/** Delays each answer by a second, so that the total time shows how many requests run one after the other. */
const SLOW_ANSWERS = 'delay=1000&except=/medias';

/** A member opens the express shop by its URL, and waits until a product can be bought. */
export async function express(browser, url, slowdown) {
  const { page, slowDown } = await openPhone(browser, slowdown);
  const buy = { selector: '[data-testid=btnPdpAddToCart]' };
  await logIn(page, url);
  // The first visit creates a cart.
  await page.goto(`${url}/express`);
  await page.evaluate(whenRendered, buy);
  await page.context().addCookies([{ name: 'sandbox-failure', value: SLOW_ANSWERS, url }]);
  await slowDown();
  await page.goto(`${url}/express`, { waitUntil: 'commit' });
  const time = await page.evaluate(whenRendered, buy);
  await page.close();
  return { 'express shop by its address, answers take 1 s': time };
}
