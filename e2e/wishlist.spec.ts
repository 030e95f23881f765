import { expect, test } from './test';

test('a guest who wants to keep a product logs in, is back at it, and picks a list', async ({ page }) => {
  await page.goto('/products/01010000');
  const hearts = page.getByRole('button', { name: 'Save to a list' });
  await hearts.first().click();
  await page.getByLabel('E-mail or mobile number').fill('chan.siu.man@larchmart.example');
  await page.getByLabel('Password', { exact: true }).fill('Larch2026');
  await page.getByRole('button', { name: 'Log in' }).click();
  await expect(page).toHaveURL('/products/01010000');

  await hearts.first().click();
  await page.getByRole('button', { name: 'Picnic' }).click();
  await expect(page.getByText('Added to your wishlist')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Picnic' })).toBeHidden();

  await hearts.nth(1).click();
  await page.getByRole('button', { name: 'New list' }).click();
  await page.getByRole('textbox', { name: 'Name of the list' }).fill('Summer');
  await page.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByText('You have a new list: "Summer"')).toBeVisible();
  await hearts.nth(2).click();
  await expect(page.getByRole('button', { name: 'Summer' })).toBeVisible();
});
