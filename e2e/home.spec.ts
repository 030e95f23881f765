import type { Page } from '@playwright/test';
import { expect, failRequests, test } from './test';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const banner = (page: Page, name: string) => page.getByRole('button', { name });

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 360, height: 500 } });
  test('the home page keeps its scroll position behind other tabs', async ({ page }) => {
    await page.goto('/');
    await expect(banner(page, 'Hot pot tonight?')).toBeVisible();
    const tile = page.getByText('New in', { exact: true });
    await page.mouse.move(180, 400);
    await page.mouse.wheel(0, 400);
    await expect(tab(page, 'Today')).toHaveCSS('height', '45px');
    await expect.poll(async () => (await tile.boundingBox())?.y).toBeLessThan(200);
    const { y } = (await tile.boundingBox()) ?? {};

    await tab(page, 'Fresh').click();
    await expect(banner(page, 'Eat your greens')).toBeVisible();
    await tab(page, 'Today').click();
    await expect.poll(async () => (await tile.boundingBox())?.y).toBe(y);
    await tab(page, 'Category').click();
    await expect(tab(page, 'Category')).toHaveAttribute('aria-selected', 'true');
    await tab(page, 'Home').click();
    await expect.poll(async () => (await tile.boundingBox())?.y).toBe(y);
  });
});

test('pulling down reloads the page, and a banner opens its link', async ({ page, context }) => {
  await page.goto('/');
  await expect(banner(page, 'Hot pot tonight?')).toBeVisible();
  const reloaded = page.waitForRequest(/decorateCategory/);
  // The page reloads half a second after the finger stops. A slow machine would otherwise look after the reload.
  await failRequests(page, 'delay=2000&path=/decorateCategory');
  const touch = await context.newCDPSession(page);
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 180, y: 400 }] });
  await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: 180, y: 540 }] });
  await expect(page.getByRole('progressbar')).toBeVisible();
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await reloaded;
  await expect(page.getByRole('progressbar')).toBeHidden();

  const tile = page.getByText('Noodles', { exact: true });
  await tile.click();
  await expect(tab(page, 'Home')).toBeHidden();
  await page.goBack();
  await expect(tile).toBeVisible();
});

test('a quick link with the keyboard focus is not covered by the button for all links', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Fresh', exact: true }).focus();
  await page.keyboard.press('Tab');
  const link = page.getByRole('button', { name: 'Meat & fish' });
  await expect(link).toBeFocused();
  const { x: start = 0 } = (await page.getByRole('button', { name: 'All', exact: true }).boundingBox()) ?? {};
  await expect.poll(async () => (await link.boundingBox())?.x).toBeLessThan(start - 44);
});

test('a home page that fails to load can be loaded again, even if the advertisements fail', async ({ page }) => {
  await page.goto('/');
  await failRequests(page, 'status=500&path=/decorateCategory');
  await page.reload();
  await expect(page.getByText('The home page could not be loaded')).toBeVisible();
  await failRequests(page, 'status=500&path=/mp/');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(banner(page, 'Hot pot tonight?')).toBeVisible();
});

test('promotions that fail to load can be loaded again', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await failRequests(page, 'status=500&path=/decorate/');
  await page.evaluate(() => void Object(globalThis).openLink('lmtuat://zuvar/PMLAND'));
  const again = page.getByRole('button', { name: 'Could not load. Try again' });
  await expect(again).toBeVisible();
  await failRequests(page, '');
  await again.click();
  await expect(page.getByText('Slow mornings').first()).toBeVisible();
});
