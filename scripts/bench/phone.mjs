import { returning } from '../browser.mjs';

/** Runs inside the page: resolves with the time at which `selector` is rendered, in ms since `from`. */
export const whenRendered = ({ selector, from = 0 }) =>
  new Promise((resolve, reject) => {
    setTimeout(() => reject(new Error(`${selector} never came`)), 20_000);
    const observe = () =>
      document.querySelector(selector)
        ? requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - from)))
        : requestAnimationFrame(observe);
    observe();
  });

/** A phone-sized page whose processor is throttled by this factor. */
export async function openPhone(browser, slowdown) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await returning(page);
  const cdp = await page.context().newCDPSession(page);
  const slowDown = (rate = slowdown) => cdp.send('Emulation.setCPUThrottlingRate', { rate });
  return { page, cdp, slowDown };
}

/**
 * Runs inside the page: records how long each frame takes, in how many frames nothing in the middle of the screen
 * matches `selector`, and the highest number of elements.
 */
function watchFrames(selector) {
  const frames = [];
  let blank = 0;
  let elements = 0;
  let lastFrame = performance.now();
  let isWatching = true;
  // Checks two points, because one may be in the gap between two rows.
  const isBlank = () =>
    [440, 455].every((y) => !document.elementsFromPoint(100, y).some((element) => element.matches(selector)));
  requestAnimationFrame(function note(now) {
    frames.push(now - lastFrame);
    lastFrame = now;
    if (selector && isBlank()) blank += 1;
    elements = Math.max(elements, document.getElementsByTagName('*').length);
    if (isWatching) requestAnimationFrame(note);
  });
  window.stopWatching = () => {
    isWatching = false;
    const times = frames.slice(2);
    const dropped = times.filter((time) => time > 25).length;
    return { longest: Math.max(...times), dropped: (100 * dropped) / times.length, blank, elements };
  };
}

/** Flings through a page. `way` is in points (negative to scroll up), `speed` in points per second. */
export async function flingThrough({ page, cdp }, { way, speed, selector }) {
  await page.evaluate(watchFrames, selector);
  await cdp.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 600,
    yDistance: -way,
    speed,
    gestureSourceType: 'mouse',
  });
  return page.evaluate(() => window.stopWatching());
}
