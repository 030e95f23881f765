import { whenRendered, flingThrough, openPhone } from './phone.mjs';

/** Scroll height (in points) of about 290 products. */
const FAR_DOWN = 45_000;

/** Runs inside the page: presses a tab of the app's tab bar, and returns the time. */
const press = (tab) => {
  const bar = [...document.querySelectorAll('[role=tablist]')].findLast((one) => one.getClientRects().length);
  bar.querySelectorAll('[role=tab]')[tab].click();
  return performance.now();
};

/** Removes the best-seller filter, so that the endless list continues through all of the shop's products. */
const showEndlessList = (page) =>
  page.route(/search\?query=[^&]*category(:|%3A)bestSeller/, (route) =>
    route.continue({ url: route.request().url().replace('bestSeller', '1') }),
  );

/** Measures the change from the home tab to the category tab, then returns to the home tab. */
async function changeTab({ page, slowDown }) {
  await slowDown();
  const from = await page.evaluate(press, 1);
  const time = await page.evaluate(whenRendered, { selector: ':nth-child(2) > [role=tab][aria-selected=true]', from });
  await slowDown(1);
  await page.waitForTimeout(1500);
  await page.evaluate(press, 0);
  await page.waitForTimeout(1500);
  return time;
}

/** Scrolls down the home page's list, part of the way back up, and down again. */
export async function endless(browser, url, slowdown) {
  const phone = await openPhone(browser, slowdown);
  const { page, slowDown } = phone;
  await showEndlessList(page);
  await page.goto(url);
  await page.evaluate(whenRendered, { selector: '[data-testid=homeViewHeroBannerCarouselItem] img' });
  await page.waitForTimeout(3000);
  await changeTab(phone);
  const before = await changeTab(phone);

  await page.mouse.move(200, 500);
  for (let height = 0; height < FAR_DOWN;) {
    await page.mouse.wheel(0, 1500);
    await page.waitForTimeout(100);
    height = await page.evaluate(() =>
      Math.max(...[...document.querySelectorAll('div')].map((one) => one.scrollHeight)),
    );
  }
  await page.waitForTimeout(1500);
  const elements = await page.evaluate(() => document.querySelectorAll('*').length);
  const after = await changeTab(phone);
  await slowDown();
  const back = await flingThrough(phone, { way: -20_000, speed: 3000, selector: '[role=link]' });
  const again = await flingThrough(phone, { way: 20_000, speed: 6000, selector: '[role=link]' });
  await page.close();
  return {
    'tab change from the home page': before,
    'the same after 290 products': after,
    'elements then': elements,
    'frames without products on the way back': back.blank,
    'most elements on the way down again': again.elements,
    'frames without products then': again.blank,
  };
}
