import type { Page } from '@playwright/test';
import { bankPage, expect, logIn, test } from './test';

/** Buys a steak with a card whose bank points can pay for part of the order. */
async function buy(page: Page) {
  await logIn(page);
  await page.goto('/product/201800');
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page.getByRole('button', { name: /^Your cart, / }).click();
  await page.getByRole('button', { name: 'Checkout' }).click();
  await expect(page.getByRole('radio').first()).toBeVisible();
  await page.getByTestId('btnPlaceOrder').click();
  await page.getByRole('checkbox', { name: /terms of sale/ }).click();
  await page.getByRole('button', { name: 'Place order' }).last().click();
  const bank = await bankPage(page);
  await bank.getByRole('combobox').fill('5200 0000 0000 0106');
  await bank.getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(page.getByText('Thank you so much!')).toBeVisible();
}
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const thanks = (page: Page) => expect(page.getByText('Thank you for your order')).toBeVisible();

test('bank points pay for part of an order, but only once', async ({ page }) => {
  const redeemed: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/redeem')) redeemed.push(request.postData() ?? '');
  });
  await buy(page);
  await press(page, 'Use points');
  await page.getByRole('textbox', { name: 'Mobile number' }).fill('51234567');
  await press(page, 'Send the code');
  await expect(page.getByText('XXXX4567')).toBeVisible();
  const code = page.getByRole('textbox', { name: 'The code from the message' });
  await code.fill('111111');
  await expect(page.getByText(/^This is not the code we sent/)).toBeVisible();
  await code.fill('123456');

  await page.getByRole('slider', { name: 'Amount paid' }).press('ArrowRight');
  await expect(page.getByText('HK$11.00').first()).toBeVisible();
  await page.goBack();
  await press(page, 'Cancel');
  await expect(page.getByText('Leave without using points?')).toHaveCount(0);
  await page.getByRole('button', { name: 'Use these points' }).dblclick();
  await expect(
    page.getByText(
      /You have paid HK\$11 of your order with 1100 Points\. This amount is refunded to the card \*\*\*\*0106/,
    ),
  ).toBeVisible();
  // The points have been used, so Back also leads to the thank-you page.
  await page.goBack();
  await thanks(page);
  expect(redeemed).toHaveLength(1);
  expect(JSON.parse(redeemed[0] ?? '')).toMatchObject({ transactionAmount: 11 });
});

test('a member who keeps their points returns to the thank-you page', async ({ page }) => {
  await buy(page);
  await press(page, 'Not now');
  await press(page, 'Cancel');
  await expect(page.getByText('Leave without using points?')).toHaveCount(0);
  await press(page, 'Use points');
  await press(page, 'Cancel');
  await press(page, 'Leave');
  await thanks(page);
  await expect(page.getByText(/^\$.* · /)).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', { name: /^Order \d+$/ })).toBeVisible();
  await expect(page.getByText('Thank you so much!')).toHaveCount(0);
});
