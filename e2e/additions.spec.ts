import type { Page } from '@playwright/test';
import { bankPage, expect, failRequests, logIn, setSandbox, test } from './test';

async function putInCart(page: Page, product: string) {
  await page.goto(`/product/${product}`);
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await expect(page.getByRole('button', { name: 'Your cart, 1' })).toBeVisible();
}
async function pay(page: Page) {
  await page.getByTestId('btnPlaceOrder').click();
  await page.getByRole('checkbox', { name: /terms of sale/ }).click();
  await page.getByRole('button', { name: 'Place order' }).last().dblclick();
  await (await bankPage(page)).getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(page.getByText('Thank you for your order')).toBeVisible();
}
const checkout = (page: Page) => page.getByRole('button', { name: 'Checkout' });
const add = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^Add to cart.*${name}`) }).click();

test('a member adds to an order that was just placed', async ({ page }) => {
  await logIn(page);
  await putInCart(page, '201800');
  await page.getByRole('button', { name: /^Your cart, / }).click();
  await checkout(page).click();
  // Orders for tomorrow are packed at once, so nothing can be added to them.
  await page.getByTestId('checkoutButtonDeliveryTimeSlotExpressOption').click();
  await page.getByRole('radio', { name: /18:00/ }).last().click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await pay(page);
  // The thank-you page continues automatically, once.
  await expect(page.getByRole('heading', { name: 'Add to your order', exact: true })).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Thank you for your order')).toBeVisible();
  await page.getByRole('button', { name: 'Add to your order before it is packed' }).click();

  await add(page, 'Lemons');
  await expect(page.getByText('Already added')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Already added')).toBeVisible();
  await page.getByRole('button', { name: 'Orchardine Lemons', exact: true }).click();
  await expect(page.getByText('Sharp and full of juice')).toBeVisible();
  await page.keyboard.press('Escape');
  await checkout(page).dblclick();
  await page.getByText('Added products (1)').click();
  await expect(page.getByText('x1')).toBeVisible();
  await page.reload();
  await expect(page.getByText(/^Comes with order/)).toBeVisible();
  await pay(page);

  // An order can be added to only once, so this thank-you page stays open.
  await page.waitForTimeout(2000);
  await expect(page.getByText('Thank you for your order')).toBeVisible();
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('additions to an order stay separate from the cart, even after slow or failed requests', async ({ page }) => {
  await logIn(page);
  await putInCart(page, '201800');
  await failRequests(page, 'status=500&path=/products/search');
  await page.goto('/orders/ZUVAR90012345/add');
  const again = page.getByRole('button', { name: 'Could not load. Try again' });
  await expect(again).toBeVisible();
  await failRequests(page, 'delay=1000&path=/carts');
  await again.click();
  await expect(page.getByText('$8.90')).toBeVisible();
  await add(page, 'Bananas');
  await checkout(page).click();
  await expect(page.getByText('Added products (1)')).toBeVisible();
  await page.goBack();
  await page.getByRole('button', { name: 'Go back' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.getByRole('tab', { name: 'My Cart' }).click();
  await expect(page.getByText('Sirloin Steak')).toBeVisible();
  await expect(page.getByText('Bananas')).toHaveCount(0);
});

test('a product that has sold out since it was added to an order can be removed', async ({ page }) => {
  await logIn(page);
  await setSandbox(page, 'restocked', '101200');
  await page.goto('/orders/ZUVAR90012345/add');
  await add(page, 'Green Apples');
  await expect(page.getByRole('button', { name: /^\$19.90/ })).toBeVisible();
  await setSandbox(page, 'restocked', '');
  await page.reload();
  await page.getByRole('button', { name: /^Quantity 1, .*Green Apples/ }).click();
  await page.getByRole('button', { name: /^One less, .*Green Apples/ }).click();
  await expect(page.getByText('Already added')).toBeHidden();
  await expect(page.getByRole('button', { name: 'Checkout' })).toBeHidden();
});
