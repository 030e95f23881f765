// node scripts/gaps.mjs [openings] [first seed]: a fuzz test that opens the shop's screens while random fields are
// missing from its answers, and lists what breaks. The same seed leaves out the same fields.
import { build, prepare } from './prepare.mjs';

prepare();
build();
const { chromium } = await import('@playwright/test');
const { require: load } = await import('tsx/cjs/api');
const { findBrowser, ensureBrowser, returning } = await import('./browser.mjs');
const { addresses } = await import('./addresses.mjs');
const { serveSandbox } = load('../sandbox/serve.ts', import.meta.url);
ensureBrowser();

const SCREENS = [...addresses, '/product/301100', '/products', '/en/c/1'];
const SIDE_BY_SIDE = Number(process.env.WORKERS ?? 4);
const [openings = 500, first = 1] = process.argv.slice(2).map(Number);

const { url, close } = await serveSandbox({ port: 0, web: 'dist' });
const browser = await chromium.launch({ executablePath: findBrowser() });
const faults = new Map();

/**
 * Logs in once through the form and returns the browser's cookies and local storage. Each member's
 * context starts with a copy of them, so the seeds don't have to log in again.
 */
async function logIn() {
  const context = await browser.newContext();
  const page = await context.newPage();
  await returning(page);
  await page.goto(`${url}/account`);
  await page.getByRole('textbox').first().fill('tse.mei.ling@larchmart.example');
  const password = page.locator('input[type=password]');
  await password.fill('Larch2026');
  await password.press('Enter');
  // The form has closed when the password field is hidden. If it stays, this throws, and the run
  // ends before any seed is opened.
  await password.waitFor({ state: 'hidden' });
  await page.waitForTimeout(2000);
  const state = await context.storageState();
  await context.close();
  return state;
}
const member = await logIn();

/**
 * Opens one screen in a context of its own, so that pages side by side share no cookies. The seed
 * alone decides on the screen, on member or guest, and on the `gaps` value in the cookie. With 10
 * screens, seeds 0 to 9 would open each as a member, 10 to 19 as a guest, and 20 the first as a
 * member again.
 */
async function openPage(seed) {
  const path = SCREENS[seed % SCREENS.length];
  // Alternates between members and guests, so that both open every screen.
  const isMember = Math.floor(seed / SCREENS.length) % 2 === 0;
  const viewport = { width: 390, height: 844 };
  const context = await browser.newContext({ viewport, storageState: isMember ? member : undefined });
  // Without the configuration, the shop doesn't open.
  await context.addCookies([{ name: 'sandbox-failure', value: `gaps=${seed}&except=/buConfig`, url }]);
  const page = await context.newPage();
  await returning(page);
  const recordFault = (text) => {
    // The text is the key under which faults are counted, so it leaves out the seed. Three lines
    // of the stack, cut to 300 characters, tell faults apart and still fit on one line.
    const fault = `${path}${isMember ? '' : ' as a guest'}: ${text.split('\n').slice(0, 3).join(' | ').slice(0, 300)}`;
    if (!faults.has(fault)) console.log(`${seed}: ${fault}`);
    faults.set(fault, [...(faults.get(fault) ?? []), seed]);
  };
  page.on('pageerror', (error) => recordFault(String(error.stack ?? error)));
  page.on('console', (message) => {
    // Errors that the page catches and logs itself don't reach `pageerror`. Other messages in the
    // console don't count as faults.
    if (message.type() === 'error' && /TypeError|RangeError/.test(message.text())) recordFault(message.text());
  });
  try {
    await page.goto(url + path);
    await page.waitForTimeout(2500);
    await page.mouse.wheel(0, 1500);
    await page.waitForTimeout(700);
    // Waits longer, because a busy machine is slow.
    await page
      .waitForFunction(() => document.body.innerText.trim().length > 20)
      .catch(() => recordFault('nothing is shown'));
  } catch (error) {
    // Recorded like other faults instead of thrown, so that the worker goes on with the next seed.
    recordFault(`cannot be opened: ${error.message}`);
  }
  await context.close();
}

let nextSeed = first;
/**
 * The workers share `nextSeed`. There is no `await` between comparing and raising it, so two of
 * them can't take the same seed.
 */
const work = async () => {
  while (nextSeed < first + openings) await openPage(nextSeed++);
};
await Promise.all(Array.from({ length: SIDE_BY_SIDE }, work));
// The most frequent faults come first, each with a seed that can be passed as the second argument
// to repeat it.
for (const [fault, seeds] of [...faults].toSorted(([, a], [, b]) => b.length - a.length))
  console.log(`${seeds.length} times, as with ${seeds[0]}: ${fault}`);
console.log(`${openings} openings, ${faults.size} kinds of faults`);
await browser.close();
close();
process.exitCode = faults.size ? 1 : 0;
