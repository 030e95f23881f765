import type { Page } from '@playwright/test';
import { submitLoginForm, expect, test } from './test';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const order = (page: Page, number: string) => page.getByTestId('btnHistoryOrders').filter({ hasText: number });

async function open(page: Page, address: string, member = 'tse.mei.ling') {
  await page.goto(address);
  await submitLoginForm(page, member);
}

test('a member finds an older order, buys its products again and rates one of them', async ({ page }) => {
  await open(page, '/orders');
  const older = order(page, '90900000');
  await expect(async () => {
    await page.getByTestId('btnHistoryOrders').last().scrollIntoViewIfNeeded();
    await expect(older).toBeVisible({ timeout: 300 });
  }).toPass();
  await older.click();
  await button(page, 'Buy again').click();
  const steppers = page.getByTestId('btnCartProduct');
  await expect(steppers).toHaveCount(11);
  await button(page, 'Add all to cart').dblclick();
  await expect(page.getByText(/^Added to your cart/)).toBeVisible();
  await expect(button(page, /^Your cart, 2\d$|cart/).first()).toBeVisible();

  await page.goBack();
  await button(page, 'Rate products (11)').click();
  await page.getByRole('radio').nth(3).click();
  await button(page, 'Send').click();
  await button(page, 'OK').click();
  await expect(page.getByText('You have rated this')).toHaveCount(1);
  await page.goBack();
  await expect(button(page, 'Rate products (10)')).toBeVisible();
  await page.goBack();
  // The list keeps its scroll position.
  await expect(older).toBeInViewport();
});

test('a member chooses another month, prints a receipt with 300 lines and reviews a product', async ({ page }) => {
  await open(page, '/orders', 'chan.siu.man');
  await page.getByRole('tab', { name: 'Store receipts' }).click();
  const receipts = page.getByRole('button', { name: /What I bought/ });
  const newest = receipts.filter({ hasText: 'No. 70550000' });
  // At the beginning of a month there are none.
  const list = receipts.or(page.getByText('No receipts this month')).first();
  await expect(list).toBeVisible();

  const day = (daysAgo: number) => new Date(Date.now() + 8 * 3_600_000 - daysAgo * 86_400_000);
  const monthOf = (date: Date) => date.toLocaleString('en', { month: 'long', timeZone: 'UTC' });
  const choose = async (field: string, value: string) => {
    const option = page.getByRole('slider').getByText(value, { exact: true });
    // Until the shop's settings have loaded, only this year is offered.
    await expect(async () => {
      await button(page, new RegExp(`^${field}`)).click();
      const isOffered = await option.isVisible();
      if (!isOffered) await button(page, 'Cancel').click();
      expect(isOffered).toBe(true);
    }).toPass();
    await option.click();
    await button(page, 'OK').click();
  };
  const [then, now] = [day(40), day(0)];
  if (then.getUTCFullYear() !== now.getUTCFullYear()) await choose('Year', String(then.getUTCFullYear()));
  await choose('Month', monthOf(then));
  await expect(newest).toHaveCount(0);
  const long = receipts.filter({ hasText: 'No. 70549980' });
  await expect(async () => {
    await receipts.last().scrollIntoViewIfNeeded();
    await expect(long).toBeVisible({ timeout: 300 });
  }).toPass();
  await expect(long).toContainText('+296');
  await long.click();
  await expect(button(page, 'Review').first()).toBeVisible();
  // About eight lines fit on a sheet.
  const sheets = (await page.pdf()).toString('latin1').match(/\/Type \/Page\b/g);
  expect(sheets?.length).toBeGreaterThan(30);
  await button(page, 'Review').first().click();
  await button(page, 'Send').click();
  await expect(page.getByText('Reviewed', { exact: true })).toHaveCount(1);
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Online orders' })).toBeVisible();

  await page.getByRole('tab', { name: 'Store receipts' }).click();
  await expect(list).toBeVisible();
  await button(page, 'Go back').click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('hundreds of orders load while the shopper scrolls without a pause', async ({ page }) => {
  // Thirty pages take a while on a busy machine.
  test.slow();
  await open(page, '/orders');
  await expect(order(page, '91000001')).toBeVisible();
  await page.mouse.move(190, 600);
  const old = order(page, 'No. 90897').last();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(old).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [50] });
});
