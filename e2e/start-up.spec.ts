import { expect, test } from './test';

const failing = (how: string) => `document.cookie = 'sandbox-failure=${how}'`;
const home = { name: 'Home' };

test.describe('the first launch', () => {
  test.use({ isNew: true, locale: 'zh-HK' });
  test('welcomes in the chosen language, and only once', async ({ page }) => {
    await page.goto('/');
    await expect(page.getByRole('radio', { name: '中文' })).toBeChecked();
    await page.getByRole('radio', { name: 'English' }).click();
    await expect(page.getByRole('heading', { name: 'Welcome!' })).toBeVisible();
    for (const title of ['Shop the way', /^$/, 'Let us find', 'Be the first']) {
      await page.getByRole('button', { name: 'Next' }).click();
      if (typeof title === 'string') await expect(page.getByRole('heading', { name: title })).toBeInViewport();
    }
    await page.getByRole('button', { name: 'Start shopping' }).click();
    await expect(page.getByRole('tab', home)).toBeVisible();
    await page.reload();
    await expect(page.getByRole('tab', home)).toBeVisible();
  });
});

test('a lost connection is explained, and the shop opens when it is back', async ({ page, context }) => {
  await page.route('**/maintenance', () => new Promise(() => {}));
  await page.goto('/');
  await page.waitForRequest('**/maintenance').catch(() => {});
  await context.setOffline(true);
  await expect(page.getByRole('heading', { name: 'You are offline' })).toBeVisible();
  await page.unroute('**/maintenance');
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('tab', home)).toBeVisible();
});
