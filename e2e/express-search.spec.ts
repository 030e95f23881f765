import type { Page } from '@playwright/test';
import { expect, logIn, setSandbox, test } from './test';

const enter = (page: Page) => page.evaluate(() => void Object(globalThis).openLink('lmtuat://zuvar/HOMEEXPRESS'));
const field = (page: Page) => page.getByRole('textbox', { name: 'Search express delivery' });
const cart = (page: Page) => page.getByRole('button', { name: 'My cart' });

// Express delivery is open at this time.
test.beforeEach(({ page }) => setSandbox(page, 'time', '14:00'));

test('a member sees the introduction to express delivery until they have tried it', async ({ page }) => {
  await logIn(page);
  await enter(page);
  await expect(page.getByRole('heading', { name: 'How it works' })).toBeVisible();
  await page.getByTestId('deliveryAddressExpressButtonHomeClose').click();
  await expect(page.getByText('Your cart is empty')).toBeVisible();

  await enter(page);
  await page.getByRole('button', { name: 'Try it now' }).click();
  await expect(page.getByRole('heading', { name: 'Deliver to' })).toBeVisible();
  await page.getByTestId('btnBack').click();
  await expect(page).toHaveURL('/');
  await enter(page);
  await expect(page.getByRole('heading', { name: 'Deliver to' })).toBeVisible();
});

test('a member follows a search suggestion, and adds a product to the express cart', async ({ page }) => {
  await logIn(page);
  await page.goto('/express/search');
  await field(page).fill('tea');
  await page.getByRole('button', { name: 'lemon tea' }).click();
  await expect(page.getByText(/found for express delivery/)).toBeVisible();
  await page
    .getByRole('link', { name: /Lemon Tea/ })
    .first()
    .click();
  await page.getByRole('button', { name: 'Add to cart' }).click();
  await page.goBack();
  await expect(cart(page)).toHaveText('1');
  await page.reload();
  await expect(page.getByText(/found for express delivery/)).toBeVisible();

  await page.goto('/express/search');
  await page.getByRole('button', { name: 'lemon tea' }).click();
  await expect(page.getByText(/found for express delivery/)).toBeVisible();
  await page.goBack();
  await expect(page.getByText(/found for express delivery/)).toHaveCount(0);
  await expect(field(page)).toHaveValue('lemon tea');
  await page.goto('/cart');
  await expect(page.getByText('Your cart is empty')).toBeVisible();
});

test('a link opens the express products of a brand', async ({ page }) => {
  await logIn(page);
  await page.goto('/express/brands/mistfold');
  await expect(page.getByRole('heading', { name: 'Mistfold Tea' })).toBeVisible();
  await expect(page.getByText('11 found for express delivery')).toBeVisible();
});
