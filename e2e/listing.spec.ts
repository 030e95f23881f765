import type { Page } from '@playwright/test';
import { expect, test } from './test';

const FRUIT = '/products/01010000';
const cards = (page: Page) => page.getByRole('link');
const scrollBy = async (page: Page, distance: number) => {
  await page.mouse.move(100, 500);
  await page.mouse.wheel(0, distance);
};
const place = (page: Page) =>
  page.evaluate(() => Math.max(...[...document.querySelectorAll('*')].map(({ scrollTop }) => scrollTop)));

test('the way back from a product leads to the same place', async ({ page }) => {
  await page.goto(FRUIT);
  await expect(cards(page).first()).toBeVisible();
  for (let step = 0; step < 4; step++) {
    await scrollBy(page, 600);
    await page.waitForTimeout(100);
  }
  const before = await place(page);
  expect(before).toBeGreaterThan(1500);
  await page.mouse.click(100, 600);
  await expect(page).toHaveURL(/\/product\/\d+$/);
  await page.goBack();
  await expect(page).toHaveURL(FRUIT);
  expect(await place(page)).toBe(before);
});

test('further products are there before the end is reached, and in the end all of them', async ({ page }) => {
  await page.goto(FRUIT);
  await expect(cards(page).first()).toBeVisible();
  await expect(async () => {
    await scrollBy(page, 2000);
    await expect(page.getByText('You have seen everything')).toBeInViewport({ timeout: 100 });
  }).toPass();
  const [total = ''] = /\d+/.exec((await page.getByText(/\d+ found/).textContent()) ?? '') ?? [];
  expect(Number(total)).toBeGreaterThan(20);
});

for (const { width, url, close } of [
  { width: 390, url: /\/product\/\d+$/, close: 'Go back' },
  { width: 1024, url: FRUIT, close: 'Close product' },
])
  test(`the keyboard opens a product and returns to it, ${width} wide`, async ({ page }) => {
    await page.setViewportSize({ width, height: 768 });
    await page.goto(FRUIT);
    const card = cards(page).nth(1);
    await card.press('Enter');
    const button = page.getByRole('button', { name: close });
    await expect(button).toBeVisible();
    await expect(page).toHaveURL(url);
    await page.keyboard.press('Tab');
    await expect(button).toBeFocused();
    await page.keyboard.press('Enter');
    await expect(card).toBeFocused();
  });

test.describe('on a wide screen', () => {
  test.use({ viewport: { width: 1024, height: 768 } });
  test('a product stands beside its list, and moves along when the window narrows and widens', async ({ page }) => {
    await page.goto(FRUIT);
    const product = page.getByTestId('plpSplitPdpPane');
    await cards(page).nth(1).click();
    await expect(product).toBeVisible();
    await expect(page).toHaveURL(FRUIT);
    await page.setViewportSize({ width: 420, height: 768 });
    await expect(page).toHaveURL(/\/product\/\d+$/);
    await page.setViewportSize({ width: 1024, height: 768 });
    await expect(page).toHaveURL(FRUIT);
    await expect(product).toBeVisible();
  });
});

for (const text of ['100%', 'A+ Foods', '../', '牛奶', '?#&'])
  test(`a link to "${text}" finds products or nothing`, async ({ page }) => {
    await page.goto(`/products/${encodeURIComponent(text)}`);
    await expect(page.getByText(/Nothing here at the moment|\d+ found/)).toBeVisible();
    await expect(page.getByRole('alert')).toHaveCount(0);
  });
