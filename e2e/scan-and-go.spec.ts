import type { Page } from '@playwright/test';
import { barcodeOf } from '../sandbox/product/barcodes';
import { test } from './camera';
import { bankPage, expect, failRequests, logIn } from './test';

/** Opens a store by its link, and scans the product in front of the camera. */
async function shopIn(page: Page) {
  await logIn(page);
  await page.goto('/scan-and-go/store/101');
  await page.getByRole('button', { name: 'Start' }).click();
  await expect(page.getByRole('button', { name: 'Basket, 1' })).toBeVisible();
}
const storePage = (page: Page) => page.frameLocator('iframe[title="Scan & Go"]');

async function chooseCard(page: Page, card?: string) {
  await storePage(page).getByRole('button', { name: 'Pay' }).click();
  await page.getByRole('radio', { name: 'Visa / Mastercard' }).click();
  if (card) await page.getByRole('radio', { name: card }).click();
  await page.getByRole('checkbox', { name: /terms of sale/ }).click();
  await page.getByRole('button', { name: 'Checkout' }).dblclick();
}
async function toBank(page: Page, card?: string) {
  await chooseCard(page, card);
  return bankPage(page, 'iframe[title="Payment"]');
}

const storeCode = 'zuvar://scanstore/101';
const welcome = (page: Page) => page.getByText('Welcome to Larchmart');

test.describe('a code that does not belong to a store', () => {
  test.use({ codes: ['https://stranger.example/101', 'https://stranger.example/102'] });
  test('is rejected, and the next one can be scanned', async ({ page }) => {
    await logIn(page);
    await page.goto('/scan-and-go/store');
    for (let time = 0; time < 2; time += 1) {
      await expect(page.getByText('This is not a store’s code.')).toBeVisible();
      await page.getByRole('button', { name: 'OK' }).click();
    }
  });
});

test.describe('after scanning the code at the entrance', () => {
  test.use({ codes: [storeCode, barcodeOf('301000'), barcodeOf('301000')] });
  test('a member pays for a basket, even after cancelling the first payment', async ({ page }) => {
    await logIn(page);
    await page.goto('/scan-and-go');
    await page.getByRole('button', { name: 'Start' }).click();
    await expect(welcome(page)).toBeVisible();
    await page.getByRole('button', { name: 'Start' }).last().click();
    await page.getByRole('button', { name: 'Basket, 1' }).click();
    await (await toBank(page)).getByRole('link', { name: 'Cancel' }).click();
    await expect(page.locator('iframe[title="Payment"]')).toHaveCount(0);
    // Going forward must not reopen the cancelled payment.
    await page.goForward();
    const bank = await toBank(page, '4111 11** **** 1111');
    await expect(bank.getByText('411111******1111')).toBeVisible();
    await page.route('**/Basket/Status*', () => undefined);
    await bank.getByRole('button', { name: 'Pay now' }).click();
    await expect(page.locator('iframe[title="Payment"]')).toHaveCount(0);
    // The shopper wants to leave the bank’s page, which has just closed. The store has not answered yet.
    await page.goBack();
    await page.unroute('**/Basket/Status*');
    await expect(storePage(page).getByRole('heading', { name: 'Paid. Thank you!' })).toBeVisible();
    await storePage(page).getByRole('link', { name: 'Go on scanning' }).click();
    await page.getByRole('button', { name: 'Receipts' }).click();
    await expect(storePage(page).getByRole('link', { name: /^Receipt/ })).toHaveCount(1);
  });
});

test('a product is added once, even if the store’s page is slow and an answer is lost', async ({ page }) => {
  await logIn(page);
  await page.route('**/sng/index.html*', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 3000));
    await route.continue();
  });
  await page.goto('/scan-and-go/store/101');
  await failRequests(page, 'lost=after&path=/Basket/Add');
  await page.getByRole('button', { name: 'Start' }).click();
  await expect(page.getByText('The store is not responding. Please try again.')).toBeVisible();
  await failRequests(page, '');
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('button', { name: 'Basket, 1' }).click();
  await storePage(page).getByRole('link', { name: 'Go on scanning' }).click();
  // The camera still sees the product.
  await page.waitForTimeout(6000);
  await expect(page.getByRole('button', { name: 'Basket, 1' })).toBeVisible();
  // Two more were scanned while the page was loading, and are added at the same moment.
  await storePage(page)
    .locator('body')
    .evaluate(({ ownerDocument }) => {
      const page = ownerDocument.defaultView as unknown as {
        Date: DateConstructor;
        addItem: (code: string, type: string) => void;
      };
      page.Date.now = () => 0;
      for (const code of ['301000', '301000']) page.addItem(code, 'ean-13');
    });
  await expect(page.getByRole('button', { name: 'Basket, 3' })).toBeVisible();
  // The store was the first screen to open.
  await page.goBack();
  await expect(page.getByText('Leave the store?')).toBeVisible();
});

test('a payment whose answer was lost is looked up, and not made again', async ({ page }) => {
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

test('a basket is paid only once, even if the bank’s page could not load at first', async ({ page }) => {
  await shopIn(page);
  await page.getByRole('button', { name: 'Basket, 1' }).click();
  await page.route('**/Basket/Pay*', async (route) => {
    const response = await route.fetch();
    await page.context().setOffline(true);
    await route.fulfill({ response });
  });
  await chooseCard(page);
  await page.getByRole('button', { name: 'Go back' }).last().click();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.unroute('**/Basket/Pay*');
  await page.context().setOffline(false);
  const bank = await toBank(page);
  await bank.getByRole('button', { name: 'Pay, and hear nothing more' }).click();
  await expect(bank.getByText('…')).toBeVisible();
  // Going back must not submit the payment form a second time.
  await page.goBack();
  await expect(storePage(page).getByRole('heading', { name: 'Paid. Thank you!' })).toBeVisible();
});
