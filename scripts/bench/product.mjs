import { whenRendered, flingThrough, openPhone } from './phone.mjs';

/** Scrolls down a product page for the first time, shortly after it has opened. */
export async function product(browser, url, slowdown) {
  const phone = await openPhone(browser, slowdown);
  const { page, slowDown } = phone;
  await page.goto(`${url}/product/102001`);
  await page.evaluate(whenRendered, { selector: '[data-testid=viewProductDes]' });
  await page.waitForTimeout(3000);
  await slowDown();
  const { longest, dropped } = await flingThrough(phone, { way: 5000, speed: 2000 });
  await page.close();
  return { 'longest pause (product page)': longest, 'frames dropped (product page, %)': dropped };
}
