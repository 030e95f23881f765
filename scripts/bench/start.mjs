import { whenRendered, openPhone } from './phone.mjs';

/** Measures the time from opening the URL to the first screen, and from one tab to the next. */
export async function start(browser, url, slowdown) {
  const { page, slowDown } = await openPhone(browser, slowdown);
  await slowDown();
  await page.goto(url, { waitUntil: 'commit' });
  const tabs = await page.evaluate(whenRendered, { selector: '[role=tab]' });
  const screen = await page.evaluate(whenRendered, { selector: '[role=heading], h1' });
  const measured = await page.evaluate(() => {
    const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'));
    return {
      'script here': Math.max(...scripts.slice(0, 1).map(({ responseEnd }) => responseEnd)),
      'first paint': performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0,
      'script bytes (KB)': scripts.reduce((sum, { decodedBodySize }) => sum + decodedBodySize, 0) / 1000,
    };
  });
  const changed = page.evaluate(whenRendered, { selector: ':nth-child(2) > [role=tab][aria-selected=true]' });
  const pressedAt = await page.evaluate(() => {
    const now = performance.now();
    // The last tab list is the app's own; the home page has one too.
    [...document.querySelectorAll('[role=tablist]')].at(-1).querySelectorAll('[role=tab]')[1].click();
    return now;
  });
  const change = (await changed) - pressedAt;
  await page.close();
  return { ...measured, 'tabs can be touched': tabs, 'first screen complete': screen, 'tab change': change };
}
