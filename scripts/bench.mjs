// npm run bench: how fast the browser build feels, at normal speed and on a processor slowed down four times.
import { build, prepare } from './prepare.mjs';

prepare();
build();
const { chromium } = await import('@playwright/test');
const { require: load } = await import('tsx/cjs/api');
const { findBrowser, returning } = await import('./browser.mjs');
const { serveSandbox } = load('../sandbox/serve.ts', import.meta.url);

const RUNS = 7;
const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** Runs inside the page: resolves with the time at which `selector` is drawn, counted from `from`. */
const drawn = ({ selector, from = 0 }) =>
  new Promise((resolve, reject) => {
    setTimeout(() => reject(new Error(`${selector} never came`)), 20_000);
    const look = () =>
      document.querySelector(selector)
        ? requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - from)))
        : requestAnimationFrame(look);
    look();
  });

async function start(browser, url, slowdown) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await returning(page);
  const cdp = await page.context().newCDPSession(page);
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  await page.goto(url, { waitUntil: 'commit' });
  const tabs = await page.evaluate(drawn, { selector: '[role=tab]' });
  const screen = await page.evaluate(drawn, { selector: '[role=heading], h1' });
  const measured = await page.evaluate(() => {
    const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'));
    return {
      'script here': Math.max(...scripts.slice(0, 1).map(({ responseEnd }) => responseEnd)),
      'first paint': performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0,
      'script bytes (KB)': scripts.reduce((sum, { decodedBodySize }) => sum + decodedBodySize, 0) / 1000,
    };
  });
  const pressed = await page.evaluate(() => {
    document.querySelectorAll('[role=tab]')[1].click();
    return performance.now();
  });
  const change = await page.evaluate(drawn, {
    selector: ':nth-child(2) > [role=tab][aria-selected=true]',
    from: pressed,
  });
  await page.close();
  return { ...measured, 'tabs can be touched': tabs, 'first screen stands': screen, 'tab change': change };
}

const { url, close } = await serveSandbox({ port: 0, web: 'dist' });
const browser = await chromium.launch({ executablePath: findBrowser() });
const table = {};
for (const slowdown of [1, 4]) {
  const runs = [];
  for (let run = 0; run < RUNS; run++) runs.push(await start(browser, url, slowdown));
  for (const name of Object.keys(runs[0]))
    table[name] = {
      ...table[name],
      [slowdown === 1 ? 'normal' : 'slowed 4×']: Math.round(median(runs.map((one) => one[name]))),
    };
}
console.table(table);
await browser.close();
close();
