import { expect, test as base, type Locator, type Page, type TestInfoError } from '@playwright/test';
import { serveSandbox } from '../sandbox/serve';
import { returning } from '../scripts/browser.mjs';
import { build } from '../scripts/prepare.mjs';

export { expect };

// Journeys test the current sources. If the build is newer than they are, it is reused.
build();

interface Options {
  /** Whether the shop is opened for the first time. */
  isNew: boolean;
  /** The folder of the build to test. */
  web: string;
}

/** The texts on the screen say most about a failure, so they come first. */
async function addTexts(error: TestInfoError, page: Page) {
  const texts = await page
    .locator('body')
    .innerText({ timeout: 1000 })
    .catch(() => 'a page that no longer answers');
  const withTexts = (text = '') => text.replace(/\n|$/, `\nOn the screen: ${texts.split(/\n+/).join(' | ')}\n`);
  Object.assign(error, { message: withTexts(error.message), stack: withTexts(error.stack) });
}

/** Headless Chromium sends no `change` event for its connection when it goes offline or online. */
function tellOfNetwork() {
  const { connection } = navigator as Navigator & { connection?: EventTarget };
  for (const news of ['online', 'offline'])
    addEventListener(news, () => connection?.dispatchEvent(new Event('change')));
}

/** Android's keyboards are still composing the last word when Enter is pressed. */
function composeWords() {
  const startComposing = (event: KeyboardEvent) => {
    if (event.key === 'Enter') Object.defineProperty(event, 'isComposing', { value: true, configurable: true });
  };
  addEventListener('keydown', startComposing, true);
}

/** Each journey has its own sandbox, so that others cannot affect it. An error in the page fails the test. */
export const test = base.extend<Options & { pageErrors: Error[]; shop: string }>({
  isNew: [false, { option: true }],
  web: ['dist', { option: true }],
  page: async ({ page, isNew }, provide, { errors }) => {
    if (!isNew) await returning(page);
    await page.addInitScript(tellOfNetwork);
    await page.addInitScript(composeWords);
    await provide(page);
    if (errors[0]) await addTexts(errors[0], page);
  },
  shop: async ({ web }, provide) => {
    const { url, close } = await serveSandbox({ port: 0, web });
    await provide(url);
    close();
  },
  baseURL: ({ shop }, provide) => provide(shop),
  pageErrors: [
    async ({ page }, provide) => {
      const errors: Error[] = [];
      page.on('pageerror', (error) => errors.push(error));
      await provide(errors);
      base.expect(errors).toEqual([]);
    },
    { auto: true },
  ],
});

/** Sets a cookie of the sandbox, such as "time" or "config" (`sandbox/README.md`). An empty value resets it. */
export const setSandbox = (page: Page, what: string, value: string) =>
  page.context().addCookies([{ name: `sandbox-${what}`, value, domain: 'localhost', path: '/' }]);
/** Tomorrow in Hong Kong. Without a date, the later of two times could be today's and the earlier one tomorrow's. */
const tomorrow = new Date(Date.now() + 32 * 3_600_000).toISOString().slice(0, 10);
export const setTime = (page: Page, time: string) => setSandbox(page, 'time', `${tomorrow}T${time}`);
export const failRequests = (page: Page, how: string) => setSandbox(page, 'failure', how);

/** The origin of the web shop and all other web pages, for a URL of the app. */
export const webShopFor = (url: string) => `http://localhost:${Number(new URL(url).port) + 1}`;

/** Fills in the open login form, and waits until it has closed. */
export async function submitLoginForm(page: Page, member = 'chan.siu.man') {
  const form = page.getByTestId('viewLoginForm');
  const password = form.locator('input[type=password]');
  await form.getByRole('textbox').first().fill(`${member}@larchmart.example`);
  await password.fill('Larch2026');
  await password.press('Enter');
  await expect(form).toBeHidden();
}

/** Logs in a member with an empty cart. */
export async function logIn(page: Page) {
  await page.goto('/cart');
  await submitLoginForm(page);
  await expect(page.getByText('Your cart is empty')).toBeVisible();
}

/** Scrolls down the home page until an element appears, because modules are rendered only when they are near. */
export async function scrollTo(page: Page, thing: Locator) {
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.mouse.move(190, 500);
  await expect(async () => {
    if ((await thing.count()) === 0) await page.mouse.wheel(0, 400);
    await expect(thing.first()).toBeAttached({ timeout: 200 });
  }).toPass();
  await thing.first().scrollIntoViewIfNeeded();
}

/** Turns a wheel to its next row, once its sheet has slid in. Until then, the first layout could turn it back. */
export async function turnWheel(wheel: Locator) {
  await wheel.hover();
  await wheel.press('ArrowDown');
}

/** The scroll position of the page. */
export const scrollPositionOf = (page: Page) =>
  page.evaluate(() => Math.max(...[...document.querySelectorAll('*')].map(({ scrollTop }) => scrollTop)));

/**
 * Scrolls down to an exact position, in several steps: a list has its full length only once the shopper is near its
 * end.
 */
export async function scrollDown(page: Page, place: number) {
  await page.mouse.move(100, 500);
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, place - (await scrollPositionOf(page)));
      return scrollPositionOf(page);
    })
    .toBe(place);
}

/** The page of the bank or wallet, once no overlay covers it. `frame` distinguishes it from other frames. */
export async function bankPage(page: Page, frame = 'iframe') {
  await expect(page.locator(frame)).toBeVisible();
  await expect(page.locator(`[aria-hidden=true] ${frame}, [inert] ${frame}`)).toHaveCount(0);
  return page.frameLocator(frame);
}

/** Places the order, and returns the page of the bank or wallet. */
export async function placeOrder(page: Page) {
  await page.getByTestId('btnPlaceOrder').click();
  await page.getByRole('checkbox', { name: /terms of sale/ }).click();
  await page.getByRole('button', { name: 'Place order' }).last().click();
  return bankPage(page);
}
