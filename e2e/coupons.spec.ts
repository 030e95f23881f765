import type { Page } from '@playwright/test';
import { scan } from './scan';
import { bankPage, expect, logIn, scrollTo, test } from './test';

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click();
/** Everything that outsiders could read: the URL, the browser's storage, and what was passed to SDKs. */
const traces = async (page: Page) =>
  page.url() +
  (await page.evaluate(() =>
    JSON.stringify([Object(globalThis).recorder.list(), Object.entries(localStorage), Object.entries(sessionStorage)]),
  ));

test('a member collects a coupon, uses it for an order, and finds it among the used ones', async ({ page }) => {
  await logIn(page);
  await page.goto('/');
  const collect = page.getByRole('button', { name: /^Collect, \$6 off from the bakery/ });
  await scrollTo(page, collect);
  await collect.click();
  await page.getByText('See them').click();
  const coupon = page.getByRole('button', { name: '$6 off from the bakery' });
  await expect(coupon).toBeVisible();

  // Croissants.
  await page.goto('/product/901900');
  await press(page, 'Add to cart');
  await press(page, /^Your cart, /);
  await press(page, 'Checkout');
  await page.getByRole('radio', { name: 'PayMe' }).click();
  await press(page, /^Codes and coupons/);
  await page.getByRole('tab', { name: /My coupons/ }).click();
  await page.getByRole('radio', { name: /^\$6 off from the bakery/ }).click();
  await press(page, 'Done');
  await page.getByTestId('btnPlaceOrder').click();
  await page.getByRole('checkbox', { name: /terms of sale/ }).click();
  await page.getByRole('button', { name: 'Place order' }).last().click();
  const wallet = await bankPage(page);
  await wallet.getByRole('button', { name: 'Pay', exact: true }).click();
  await wallet.getByRole('link', { name: 'Back to the shop' }).click();
  await expect(page.getByText('Thank you for your order')).toBeVisible();

  await page.goto('/coupons');
  const used = page.getByRole('heading', { name: 'Used or expired' });
  await expect(used.first().locator('..')).toContainText('$6 off from the bakery');
  await expect(coupon).toHaveCount(0);
});

test('the code of an e-voucher can be scanned in a store until it expires, and is neither stored nor reported', async ({
  page,
}) => {
  await logIn(page);
  await page.goto('/coupons');
  await page.clock.install();
  await page.getByRole('tab', { name: /E-vouchers/ }).click();
  await press(page, /E-voucher.*\$50/);
  await press(page, 'Use it in a store');
  const code = page.getByRole('img', { name: 'Use it in a store' });
  await expect(code).toBeVisible();
  // The code can't be read until it has slid into place.
  const read = async () => (await scan(code)) ?? '';
  await expect.poll(read).toMatch(/^LMEV20260050-/);
  const first = await read();
  expect(await traces(page)).not.toContain('EV20260050');
  await page.clock.runFor(32_000);
  await expect(code).toHaveCount(0);
  await press(page, 'New code');
  await expect(code).toBeVisible();
  await expect.poll(read).toMatch(/^LMEV20260050-/);
  expect(await read()).not.toBe(first);

  // The code is not stored, so a reload leads to the list.
  await page.reload();
  await expect(page.getByRole('tab', { name: /E-vouchers/ })).toBeVisible();
});

test('a member sees their stamps, and the rewards for them', async ({ page }) => {
  await logIn(page);
  await page.goto('/stamps');
  await press(page, /Larch kitchen knives.*14 stamps/);
  await expect(page.getByRole('heading', { name: 'Rewards' })).toBeVisible();
  await press(page, 'Glass Teapot');
  await expect(page.getByRole('heading', { name: 'Glass Teapot' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Glass Teapot' })).toHaveCount(0);
  await page.goBack();
  await press(page, 'Terms');
  await expect(page.getByText('Rewards are available while stocks last.')).toBeVisible();
});
