import type { Page } from '@playwright/test';
import { expect, test, webShopFor } from './test';

const openPage = (page: Page, address: string) =>
  page.evaluate(
    (link) => (globalThis as unknown as { openLink(link: string): void }).openLink(link),
    `lmtuat://zuvar/INAPPURL?url=${address}`,
  );

test('only the shop’s own web pages can add products to the cart', async ({ page, shop }) => {
  const sent: string[] = [];
  page.on('request', (request) => request.url().endsWith('/entries/batch') && sent.push(request.postData() ?? ''));
  const shown = page.frameLocator('iframe').last();
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

  await openPage(page, `${webShopFor(shop).replace('localhost', 'stranger.localhost')}/en/prize`);
  await shown.getByRole('button', { name: 'Take it' }).click();
  await openPage(page, `${webShopFor(shop)}/en/recipes/tomato-egg`);
  await shown.getByRole('button', { name: 'Add everything to my cart' }).click();
  await expect(page.getByText('Added to your cart').first()).toBeVisible();
  expect(sent).toHaveLength(1);
  expect(sent[0]?.match(/"code":"\d+"/g)).toEqual(['105900', '303700', '105000'].map((code) => `"code":"${code}"`));
  await expect(page.getByRole('button', { name: 'Your cart, 3' })).toBeVisible();
  await shown.getByRole('button', { name: 'In your cart' }).click();
  await expect(page.getByRole('button', { name: 'Your cart, 6' })).toBeVisible();
});

test('links in a web page open other pages and screens of the app, and going back returns', async ({ page, shop }) => {
  const shown = page.frameLocator('iframe').last();
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await openPage(page, `${webShopFor(shop)}/en/recipes/hotpot`);
  await shown.getByRole('link', { name: 'Another recipe' }).click();
  await expect(shown.getByRole('heading', { name: 'Tomatoes and eggs' })).toBeVisible();
  await page.getByRole('button', { name: 'Go back' }).click();
  await expect(shown.getByRole('heading', { name: 'Hot pot' })).toBeVisible();
  await shown.getByRole('link', { name: 'Udon' }).click();
  await expect(page.getByRole('heading', { name: 'Ginlane Udon' })).toBeVisible();
  await page.goBack();
  await expect(shown.getByRole('heading', { name: 'Hot pot' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('the licences open even if the shopper has not been on the home page', async ({ page }) => {
  await page.goto('/about');
  await page.getByRole('button', { name: 'Licences and permits' }).click();
  await expect(page.frameLocator('iframe').getByRole('heading', { name: 'Licences and permits' })).toBeVisible();
});

test('links in the shop’s terms open below the same header', async ({ page }) => {
  await page.route('**/pages/quality*', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: `<a href="/en/pages/faq" onclick="parent.postMessage(JSON.stringify({ action: 'link_clicked', link: href }), '*'); return false">Questions</a>`,
    }),
  );
  await page.goto('/about');
  await page.getByRole('button', { name: 'Quality' }).click();
  const shown = page.frameLocator('iframe');
  await shown.getByRole('link', { name: 'Questions' }).click();
  await expect(shown.getByRole('heading', { name: 'Common questions' })).toBeVisible();
});

test('a chat closes only itself, and not the pages that it has opened', async ({ page, shop }) => {
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await openPage(page, `${webShopFor(shop)}/en/chat`);
  await page
    .frameLocator('iframe')
    .locator('body')
    .evaluate((body) => {
      for (const button of body.querySelectorAll('button')) button.click();
    });
  await expect(page.frameLocator('iframe').getByRole('heading', { name: 'Common questions' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('the app does not open in an iframe, where a supplier’s text could make shoppers press its buttons', async ({
  page,
}) => {
  await page.goto('/about');
  await page.evaluate(() => document.body.append(Object.assign(document.createElement('iframe'), { src: '/' })));
  const root = page.frameLocator('iframe').locator('#root');
  // Until the app's scripts have run and the browser has nothing left to do.
  await expect.poll(() => root.evaluate(() => 'openLink' in globalThis)).toBe(true);
  await root.evaluate(() => new Promise<void>((done) => requestIdleCallback(() => done())));
  await expect(root).toBeEmpty();
});
