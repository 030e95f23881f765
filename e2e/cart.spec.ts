import { expect, test } from './test';

test('a member looks into the cart, changes it, shares it and empties it', async ({ page }) => {
  // What is shared goes to the device's own sheet.
  await page.addInitScript(() =>
    Object.assign(navigator, { share: async ({ text = '' }: ShareData) => void (document.title = text) }),
  );
  await page.goto('/cart');
  await page.getByLabel('E-mail or mobile number').fill('chan.siu.man@larchmart.example');
  await page.getByLabel('Password').fill('Larch2026');
  await page.getByRole('button', { name: 'Log in' }).click();
  await expect(page.getByText('Your cart is empty')).toBeVisible();
  await page.getByRole('button', { name: 'Shop now' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

  await page.goto('/product/102001');
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page.getByRole('button', { name: 'Your cart, 1' }).click();
  const total = page.getByTestId('txtCartTotal');
  await expect(page.getByRole('link', { name: 'Lemons' })).toBeVisible();
  await expect(total).toHaveText('$22.90');
  await page.getByRole('button', { name: 'One more' }).filter({ visible: true }).click();
  // Two are cheaper than twice one.
  await expect(total).toHaveText('$41.90');

  await page.getByRole('button', { name: 'Share this cart' }).click();
  await expect(page).toHaveTitle(/\/shareList\/getShareList\/[\w-]+$/);

  const less = page.getByRole('button', { name: 'One less' }).filter({ visible: true });
  await less.click();
  await less.click();
  await expect(page.getByText('Your cart is empty')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Your cart is empty')).toBeVisible();
});
