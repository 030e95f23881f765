import { expect, test } from './test';

for (const { locale, names } of [
  { locale: 'en-HK', names: ['Home', 'Category', 'My List', 'My Cart', 'My Account'] },
  { locale: 'zh-HK', names: ['主頁', '分類', '我的清單', '購物車', '我的帳戶'] },
])
  test.describe(locale, () => {
    test.use({ locale });
    test('five tabs, each with an address of its own', async ({ page }) => {
      await page.goto('/');
      for (const name of names) {
        await page.getByRole('tab', { name }).click();
        await expect(page.getByRole('heading', { name })).toBeVisible();
      }
      await page.reload();
      await expect(page.getByRole('heading', { name: names[4] })).toBeVisible();
      await page.goBack();
      await expect(page.getByRole('heading', { name: names[0] })).toBeVisible();
    });
  });

test('a screen whose code does not arrive offers another try', async ({ page }) => {
  await page.route(/HomeScreen/, (route) => route.abort());
  await page.goto('/');
  await expect(page.getByText('This page could not be opened.')).toBeVisible();
  await page.unroute(/HomeScreen/);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('heading', { name: 'Home' })).toBeVisible();
});

test('a failure asked for in the console reaches the calls, not the app itself', async ({ page }) => {
  await page.goto('/');
  await page.evaluate(() => void (document.cookie = 'sandbox-failure=status=503'));
  await page.goto('/cart');
  await expect(page.getByRole('heading', { name: "We'll be right back" })).toBeVisible();
  const status = () => page.evaluate(async () => (await fetch('/rozoravo/zuvar/api/v1.0.0/maintenance')).status);
  expect(await status()).toBe(503);
  await page.evaluate(() => void (document.cookie = 'sandbox-failure='));
  expect(await status()).toBe(200);
});
