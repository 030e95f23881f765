import type { Page } from '@playwright/test';
import { expect, test } from './test';

const undecided = (page: Page, url = '') =>
  page.context().addCookies([{ name: 'sandbox-cart', value: 'undecided', url }]);

test('a guest chooses a pick-up store on the way into the cart', async ({ page, baseURL }) => {
  await undecided(page, baseURL);
  await page.goto('/product/301000');
  const add = page.getByRole('button', { name: 'Add to cart', exact: true });
  await add.click();

  // Whoever turns back has given it up.
  await expect(page.getByText('Choose your delivery location')).toBeVisible();
  await page.goBack();
  await add.click();
  await page.getByRole('tab', { name: 'Click & collect' }).click();
  await page.getByRole('textbox', { name: 'Store, street or district' }).fill('quay street');
  await page.getByRole('radio', { name: /^Larchmart Quay Street/ }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();

  await expect(page.getByText('Click & collect : Larchmart Quay Street')).toBeVisible();
  await expect(page.getByText('Added to your cart')).toBeVisible();
  await page.goto('/');
  await expect(page.getByText('Larchmart Quay Street')).toBeVisible();
  await expect(page.getByRole('tab', { name: /My Cart/ })).toContainText('1');
});
