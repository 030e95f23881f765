import type { Page } from '@playwright/test';
import { submitLoginForm, expect, failRequests, placeOrder, setSandbox, test } from './test';

/** Enables the cart's second layout. */
const LAYOUT = 'ENABLE_CCS_LAYOUT=true&ENABLE_SHOPPING_CART_FREE_GIFT_SECTION=true';

async function openCart(page: Page, member: string) {
  await setSandbox(page, 'config', LAYOUT);
  await page.goto('/cart');
  await submitLoginForm(page, member);
}

test('a member changes the timeslot in the cart, and the cart keeps it', async ({ page }) => {
  await openCart(page, 'yip.tsz.kin');
  const total = page.getByTestId('txtCartTotal');
  const checkout = page.getByTestId('btnCheckOut');
  const [store, warehouse] = [/^In store/, /^From warehouse/].map((name) => page.getByRole('radio', { name }));

  await test.step('a refused change shows an error, and leaves the cart as it was', async () => {
    await expect(store!).toBeChecked();
    await expect(page.getByRole('heading', { name: '4 unavailable' })).toBeVisible();
    const before = await total.innerText();
    await failRequests(page, 'code=E110030&path=/stockFulfillment');
    await warehouse!.click();
    await expect(page.getByText('This order cannot be collected at that store.')).toBeVisible();
    await failRequests(page, '');
    await page.getByRole('button', { name: 'OK' }).click();
    await expect(store!).toBeChecked();
    await expect(total).toHaveText(before);
  });

  await test.step('products that the store lacks are available from the warehouse', async () => {
    const before = await total.innerText();
    await warehouse!.click();
    await expect(warehouse!).toBeChecked();
    await expect(page.getByRole('heading', { name: '2 unavailable' })).toBeVisible();
    await expect(total).not.toHaveText(before);
    await expect(checkout).toBeEnabled();
  });

  await test.step('delivery timeslots that fail to load can be loaded again', async () => {
    await page.getByText('Home delivery').first().click();
    const time = page.getByTestId('viewDeliveryEarliestTime').first();
    await expect(time).toContainText('13:00 - 15:00');
    await failRequests(page, 'status=500&path=/timeslots');
    await page.getByRole('button', { name: 'Change the time' }).click();
    const retry = page.getByTestId('btnCategoryComponentsNeterrorbuttonTouchableOpacity1');
    await expect(retry).toBeVisible();
    await failRequests(page, '');
    await retry.click();
    await page.getByRole('radio', { name: '18:00' }).nth(1).click();
    await page.getByRole('button', { name: 'Confirm' }).click();
    await expect(time).toContainText('18:00 - 21:00');
    await expect(checkout).toBeEnabled();

    await page.reload();
    await expect(time).toContainText('18:00 - 21:00');
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
  });
});

test('a member adds a product, chooses a delivery time and a free gift in the cart, and pays', async ({ page }) => {
  await setSandbox(page, 'config', LAYOUT);
  await page.goto('/product/102001');
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page.getByRole('button', { name: 'Your cart, 1' }).click();
  await submitLoginForm(page);

  const changeTime = page.getByRole('button', { name: 'Change the time' });
  // Playwright scrolls the page while a button is disabled, here below the cart's sticky header.
  await expect(changeTime).toBeEnabled();
  await changeTime.click();
  await page.getByRole('radio', { name: /18:00/ }).first().click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  const [home, pickup] = ['Home delivery', 'Click & collect'].map((name) => page.getByRole('radio', { name }));
  await pickup!.click();
  await expect(pickup!).toBeChecked();
  await home!.click();
  await expect(page.getByTestId('viewDeliveryEarliestTime').first()).toContainText('18:00 - 21:00');

  await page.getByRole('button', { name: 'Free gifts (0)' }).click();
  await page.getByRole('checkbox', { name: /Fresh Milk/ }).click();
  await expect(page.getByRole('button', { name: 'Free gifts (1)' })).toBeVisible();
  await page.getByRole('button', { name: 'Checkout' }).click();
  await (await placeOrder(page)).getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(page.getByText('Thank you for your order')).toBeVisible();
  await expect(page.getByText(/18:00 - 21:00$/)).toBeVisible();
});
