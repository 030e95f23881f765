// npm run bench: measures how fast the browser build feels, at normal speed and with the processor throttled 4×.
import { build, prepare } from './prepare.mjs';

prepare();
build();
const { chromium } = await import('@playwright/test');
const { require: load } = await import('tsx/cjs/api');
const { findBrowser, ensureBrowser } = await import('./browser.mjs');
const { checkout } = await import('./bench/checkout.mjs');
const { endless } = await import('./bench/endless.mjs');
const { express } = await import('./bench/express.mjs');
const { fling } = await import('./bench/listing.mjs');
const { home } = await import('./bench/home.mjs');
const { product } = await import('./bench/product.mjs');
const { start } = await import('./bench/start.mjs');
const { visit } = await import('./bench/visit.mjs');
const { serveSandbox } = load('../sandbox/serve.ts', import.meta.url);
ensureBrowser();

/** The benchmarks, and how often each runs. A fling is long enough to need fewer runs. */
const measures = [
  [start, 7],
  [fling, 3],
  [home, 3],
  [product, 5],
  [endless, 3],
  [checkout, 3],
  [express, 3],
  [visit, 1],
];
const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

const { url, close } = await serveSandbox({ port: 0, web: 'dist' });
const browser = await chromium.launch({ executablePath: findBrowser(), args: ['--enable-precise-memory-info'] });
const table = {};
for (const slowdown of [1, 4])
  for (const [measure, times] of measures) {
    const results = [];
    for (let run = 0; run < times; run++) results.push(await measure(browser, url, slowdown));
    for (const name of Object.keys(results[0]))
      table[name] = {
        ...table[name],
        [slowdown === 1 ? 'normal' : 'slowed 4×']: Math.round(median(results.map((one) => one[name]))),
      };
  }
console.table(table);
await browser.close();
close();
