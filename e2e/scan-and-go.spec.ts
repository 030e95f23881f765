import type { Page } from '@playwright/test';
import { test } from './camera';
import { bankPage, expect, logIn } from './test';

/** Goes into a store by its link, and scans what the camera sees. */
async function shopIn(page: Page) {
  await logIn(page);
  await page.goto('/scan-and-go/store/101');
  await page.getByRole('button', { name: 'Start' }).click();
  await expect(page.getByRole('button', { name: 'Basket, 1' })).toBeVisible();
}
const storePage = (page: Page) => page.frameLocator('iframe[title="Scan & Go"]');

async function toBank(page: Page) {
  await storePage(page).getByRole('button', { name: 'Pay' }).click();
  await page.getByRole('radio', { name: 'Visa / Mastercard' }).click();
  await page.getByRole('checkbox', { name: /terms of sale/ }).click();
  await page.getByRole('button', { name: 'Checkout' }).dblclick();
  return bankPage(page, 'iframe[title="Payment"]');
}

test('what is scanned in a store is paid in the app, after one change of mind', async ({ page }) => {
  await shopIn(page);
  await page.getByRole('button', { name: 'Basket, 1' }).click();
  await (await toBank(page)).getByRole('link', { name: 'Cancel' }).click();
  await (await toBank(page)).getByRole('button', { name: 'Pay now' }).click();
  await expect(storePage(page).getByRole('heading', { name: 'Paid. Thank you!' })).toBeVisible();
  await storePage(page).getByRole('link', { name: 'Go on scanning' }).click();
  await page.getByRole('button', { name: 'Receipts' }).click();
  await expect(storePage(page).getByRole('link', { name: /^Receipt/ })).toHaveCount(1);
});

test('a payment of which nothing was heard is looked up, and not made again', async ({ page }) => {
  await shopIn(page);
  await page.getByRole('button', { name: 'Basket, 1' }).click();
  const bank = await toBank(page);
  await bank.getByRole('button', { name: 'Pay, and hear nothing more' }).click();
  await expect(bank.getByText('…')).toBeVisible();
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Go back' }).last().click();
  await expect(page.getByText(/We can’t tell yet/)).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.context().setOffline(false);
  // As if the app had been closed.
  await page.reload();
  await page.getByRole('button', { name: 'Start' }).click();
  await expect(storePage(page).getByRole('heading', { name: 'Paid. Thank you!' })).toBeVisible();
});
