import { drawn, openPhone } from './start.mjs';

/** Points, and points a second: a strong flick of the thumb. */
const WAY = 6000;
const SPEED = 4000;

/** Runs inside the page: notes how long each frame takes. */
function watchFrames() {
  const frames = [];
  let last = performance.now();
  let isWatching = true;
  requestAnimationFrame(function note(now) {
    frames.push(now - last);
    last = now;
    if (isWatching) requestAnimationFrame(note);
  });
  window.stopWatching = () => {
    isWatching = false;
    return frames.slice(2);
  };
}

/** From the first tab to the first rows of the home page, down through it, and on to its next tab. */
export async function home(browser, url, slowdown) {
  const { page, cdp, slowDown } = await openPhone(browser, slowdown);
  await slowDown();
  await page.goto(url, { waitUntil: 'commit' });
  const tabs = await page.evaluate(drawn, { selector: '[role=tab]' });
  const rows = await page.evaluate(drawn, { selector: '[data-testid=homeViewHeroBannerCarouselItem] img' });
  await page.waitForTimeout(4000);

  await page.evaluate(watchFrames);
  await cdp.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 600,
    yDistance: -WAY,
    speed: SPEED,
    gestureSourceType: 'mouse',
  });
  const frames = await page.evaluate(() => window.stopWatching());

  const from = await page.evaluate(() => {
    [...document.querySelectorAll('[role=tab]')].find(({ textContent }) => textContent === 'Fresh').click();
    return performance.now();
  });
  const nextTab = await page.evaluate(drawn, { selector: 'img[src*="/greens-"]', from });
  await page.close();
  return {
    'first tab to first rows': rows - tabs,
    'longest pause in a fling (home)': Math.max(...frames),
    'frames dropped (home, %)': (100 * frames.filter((time) => time > 25).length) / frames.length,
    'next tab of the home page': nextTab,
  };
}
