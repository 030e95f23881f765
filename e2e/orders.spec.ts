import type { Page } from '@playwright/test';
import { bankPage, submitLoginForm, expect, failRequests, test } from './test';

const follow = (page: Page, link: string) => page.evaluate((url) => Object(globalThis).openLink(url), link);
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

test('the thank-you page leads to the order, which has the same total, and back', async ({ page }) => {
  await page.goto('/cart');
  await submitLoginForm(page);
  await expect(page.getByText('Your cart is empty')).toBeVisible();
  await page.goto('/product/201800');
  await button(page, 'Add to cart').last().click();
  await button(page, /^Your cart, /).click();
  await button(page, 'Checkout').click();
  await page.getByTestId('btnPlaceOrder').click();
  await page.getByRole('checkbox', { name: /terms of sale/ }).click();
  await button(page, 'Place order').last().click();
  await (await bankPage(page)).getByRole('button', { name: 'Pay', exact: true }).click();

  const thanks = page.getByText('Thank you for your order');
  await expect(thanks).toBeVisible();
  const [paid = ''] = (await page.getByText(/^\$.* · /).textContent())?.split(' · ') ?? [];
  const number = (await page.getByText(/^Order number /).textContent())?.replace(/\D/g, '');
  const title = heading(page, `Order ${number}`);
  await button(page, 'See my order').click();
  await expect(title).toBeVisible();
  // Above the order, and at the foot of its summary.
  await expect(page.getByText(paid, { exact: true })).toHaveCount(2);
  await page.getByRole('link', { name: 'See all (1)' }).click();
  await expect(page.getByTestId('btnCartProduct')).toContainText('× 1');
  await page.goBack();
  await expect(title).toBeVisible();
  await page.goBack();
  await expect(thanks).toBeVisible();

  await button(page, 'See my order').click();
  await expect(title).toBeVisible();
  await page.reload();
  await expect(title).toBeVisible();
  await button(page, 'Back').click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('a link opens an order after the login, even if the shop fails at first, but never another member’s order', async ({
  page,
}) => {
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await failRequests(page, 'status=500&path=/orders/');
  await follow(page, 'lmtuat://zuvar/ORDERDTL/91000012');
  await submitLoginForm(page, 'tse.mei.ling');
  await expect(heading(page, 'We could not load your order')).toBeVisible();
  await failRequests(page, 'delay=1500&path=/orders/');
  await button(page, 'Try again').click();
  await expect(heading(page, 'Order 91000012')).toBeVisible();
  await failRequests(page, '');
  await button(page, 'Replacement 70010004').click();
  await expect(page.getByText('We collect it')).toBeVisible();

  // Going back from a product leads to the order again.
  await page.getByRole('button', { name: 'Fresh Milk' }).first().click();
  await expect(button(page, 'Add to cart').last()).toBeVisible();
  await page.goBack();
  await expect(heading(page, 'Order 91000012')).toBeVisible();

  await follow(page, 'lmtuat://zuvar/ORDERDTL/90012345');
  await expect(heading(page, 'We can’t find this order')).toBeVisible();
  await button(page, 'Continue shopping').click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('a shopper can download their e-vouchers if the browser cannot show PDFs, as on Android', async ({ page }) => {
  await page.addInitScript(() =>
    Object.defineProperty(Navigator.prototype, 'pdfViewerEnabled', { configurable: true, value: false }),
  );
  await page.goto('/orders/91000007');
  await submitLoginForm(page, 'tse.mei.ling');
  await button(page, 'Open the vouchers').first().click();
  await expect(heading(page, 'The document can’t be shown here')).toBeVisible();
  const download = page.waitForEvent('download');
  await button(page, 'Download the receipt').click();
  expect((await download).suggestedFilename()).toMatch(/\.pdf$/);
});
