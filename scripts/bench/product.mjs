import { whenRendered, flingThrough, openPhone } from './phone.mjs';

/** Down through a product's page for the first time, as soon as somebody has looked at the product. */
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
