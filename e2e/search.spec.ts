import type { Page } from '@playwright/test';
import { expect, failRequests, scrollPositionOf, test } from './test';

const box = (page: Page) => page.getByTestId('inputSearch');
const cards = (page: Page) => page.getByRole('link');
const total = (page: Page) => page.getByText(/^\d+ found$/);

test('a misspelt search leads to a product, and going back returns to each step', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Search' }).first().click();
  await box(page).pressSequentially('choclate');
  await page.getByRole('button', { name: 'See everything for “choclate”' }).click();
  await expect(page.getByText('Here is what we have for “chocolate”.')).toBeVisible();
  const whole = await total(page).textContent();

  await page.getByTestId('btnFilter').first().click();
  await page.getByRole('checkbox', { name: /^Hong Kong/ }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(total(page)).not.toHaveText(whole ?? '');
  const narrowed = await total(page).textContent();
  const card = cards(page).last();
  await card.scrollIntoViewIfNeeded();
  const before = await scrollPositionOf(page);

  await card.click();
  await expect(page).toHaveURL(/\/product\/\d+$/);
  await page.goBack();
  await expect(page).toHaveURL('/search/choclate');
  await expect.poll(() => scrollPositionOf(page)).toBe(before);
  await expect(page.getByTestId('btnFilter').first()).toHaveText('Filter1');
  await page.mouse.wheel(0, -2000);
  await expect(total(page)).toHaveText(narrowed ?? '');

  await page.goBack();
  await expect(box(page)).toHaveValue('choclate');
  await page.goBack();
  await expect(page).toHaveURL('/');
});

test('a search within a category keeps the category when it is sorted', async ({ page }) => {
  await page.goto('/search');
  await box(page).fill('蘋果');
  await page.getByTestId('searchButtonSearchByCategory').filter({ hasText: 'Juice (2)' }).click();
  await expect(total(page)).toHaveText('2 found');
  await page.getByTestId('btnSorting').first().click();
  const sorted = page.waitForResponse((response) => response.url().includes('sort=price-asc'));
  await failRequests(page, 'delay=1000&path=/products/search');
  await page.getByRole('radio', { name: 'Price: low to high' }).click();
  await expect(page.getByTestId('productGridSkeleton')).toBeVisible();
  await sorted;
  await failRequests(page, '');
  await expect(cards(page)).toHaveCount(2);
  await expect(total(page)).toHaveText('2 found');

  await page.getByRole('button', { name: 'Category: Juice' }).click();
  await page.getByRole('checkbox', { name: 'Juice (2)' }).click();
  await expect(total(page)).not.toHaveText('2 found');
  await expect(page.getByTestId('btnSorting').first()).toHaveText('Price: low to high');
  await page.goBack();
  await expect(box(page)).toHaveValue('蘋果');
});

test('a failed search shows an error, and can be repeated', async ({ page }) => {
  await page.goto('/search');
  await failRequests(page, 'status=500&path=/products/search');
  await box(page).fill('100% &');
  await box(page).press('Enter');
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('The search did not work. Please check your connection and try again.')).toBeVisible();
  await failRequests(page, 'delay=1000&path=/products/search');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByTestId('productGridSkeleton')).toBeVisible();
  await expect(page.getByText(/Nothing found/)).toHaveCount(0);
  await expect(cards(page).first()).toBeVisible();
  await failRequests(page, '');

  await page.getByRole('button', { name: /100% &$/ }).click();
  await expect(box(page)).toBeFocused();
  await box(page).fill('../');
  await box(page).press('Enter');
  await expect(page.getByText('Nothing found for “../”.')).toBeVisible();
});

test('a double tap on a search term or a brand opens its products, but nothing on the next page', async ({ page }) => {
  await page.goto('/search');
  await page.getByText('milk', { exact: true }).dblclick({ delay: 40 });
  await expect(total(page)).toBeVisible();
  await expect(page).toHaveURL('/search/milk');

  await page.goto('/brands');
  await page.getByText('A+ Foods').dblclick({ delay: 80 });
  await expect(total(page)).toBeVisible();
  await expect(page).toHaveURL('/brands/aplus');
});

test('a screen that was opened by keyboard accepts taps at once', async ({ page }) => {
  await page.clock.install();
  await page.goto('/search');
  await page.getByText('milk', { exact: true }).waitFor();
  await page.clock.pauseAt(Date.now() + 60_000);
  await box(page).fill('milk');
  await box(page).press('Enter');
  await expect(page).toHaveURL('/search/milk');
  await page.getByRole('button', { name: 'Go back' }).click();
  await expect(page).toHaveURL('/search');
});

test('after a reload, going back still leads from the products to the search term', async ({ page }) => {
  await page.goto('/search');
  await box(page).fill('tea');
  await box(page).press('Enter');
  for (const goBack of [() => page.goBack(), () => page.getByRole('button', { name: 'Go back' }).click()]) {
    await expect(total(page)).toBeVisible();
    await page.reload();
    await expect(total(page)).toBeVisible();
    await goBack();
    await expect(box(page)).toHaveValue('tea');
    await box(page).press('Enter');
  }
});
