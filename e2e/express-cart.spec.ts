import type { Page } from '@playwright/test';
import { bankPage, submitLoginForm, expect, setTime, test } from './test';

/** Opens a member's express cart. */
async function openCart(page: Page) {
  await page.goto('/express/my-cart');
  await submitLoginForm(page);
  await expect(page.getByText('Your cart is empty')).toBeVisible();
}

/** Adds milk to the current cart, and opens the cart. */
async function buyMilk(page: Page, pieces: number) {
  await page.evaluate(() =>
    (globalThis as unknown as { openLink: (link: string) => void }).openLink('lmtuat://zuvar/PDP/301000'),
  );
  await expect(page).toHaveURL(/301000/);
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page.getByRole('button', { name: 'Your cart, 1' }).last().click();
  await setPieces(page, pieces);
}
async function setPieces(page: Page, pieces: number) {
  const quantity = page.getByRole('textbox', { name: /^Quantity, .*Milk/ });
  await quantity.fill(String(pieces));
  await quantity.press('Enter');
  await expect(page.getByRole('heading', { name: `My cart (${pieces})` })).toBeVisible();
}
const checkout = (page: Page) => page.getByRole('button', { name: 'Checkout' }).click();
/** Opens the terms of sale. */
const order = (page: Page) => page.getByTestId('btnPlaceOrder').click();
async function pay(page: Page) {
  await page.getByRole('checkbox', { name: /terms of sale/ }).click();
  await page.getByRole('button', { name: 'Place order' }).last().click();
  await (await bankPage(page)).getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(page.getByText('Thank you for your order')).toBeVisible();
}

test('a member orders 15 items by express delivery, but not 16, and tracks the order', async ({ page }) => {
  await setTime(page, '14:00');
  await openCart(page);
  await buyMilk(page, 16);
  await checkout(page);
  await expect(page.getByText('An express order holds up to 15 items.')).toBeVisible();
  await page.getByRole('button', { name: 'Not now' }).click();
  await setPieces(page, 15);
  await checkout(page);
  await expect(page.getByTestId('btnPlaceOrder')).toBeEnabled();
  await page.reload();
  await order(page);
  await pay(page);
  await page.getByRole('button', { name: 'Continue shopping' }).click();
  await expect(page.getByText('Your order: Processing')).toBeVisible();
  await expect(page.getByText(/At your door by \w+ 14:4/)).toBeVisible();

  await page.goto('/express/my-orders');
  const card = page.getByTestId('btnHistoryOrders').first();
  await expect(card).toContainText('Processing');
  await setTime(page, '14:30');
  await page.reload();
  await expect(card).toContainText('On its way');
  await card.click();
  await expect(page.getByTestId('txtOrderStatus').last()).toContainText('On its way');

  // The usual cart is as it was.
  await page.goto('/cart');
  await expect(page.getByText('Your cart is empty')).toBeVisible();
});

test('a shopper at the checkout when express delivery closes can order for the next opening', async ({ page }) => {
  await setTime(page, '21:50');
  await openCart(page);
  await buyMilk(page, 15);
  await checkout(page);
  await expect(page.getByText(/10:\d\dPM/)).toBeVisible();
  // By then, the checkout has requested its timeslots again.
  await expect(page.getByTestId('btnPlaceOrder')).toBeEnabled();
  await setTime(page, '22:05');
  await order(page);
  await expect(page.getByText('We are closed now')).toBeVisible();
  await page.getByRole('button', { name: 'Continue' }).click();
  await pay(page);
});
