import { submitLoginForm, expect, scrollTo, setSandbox, test } from './test';

test('a module on the home page leads to a product, which is added to the cart', async ({ page }) => {
  await setSandbox(page, 'home', 'showroom');
  await page.goto('/');
  const banner = page.getByTestId('homeViewMagicModule').getByRole('button', { name: 'Sweet and ripe' });
  await scrollTo(page, banner);
  await banner.first().click();
  await expect(page).toHaveURL(/\/products\/01010000/);
  await page.getByRole('link', { name: /\$/ }).first().click();
  await expect(page).toHaveURL(/\/product\//);
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await expect(page.getByRole('button', { name: 'Your cart, 1' })).toBeVisible();

  await page.goBack();
  await page.goBack();
  await expect(banner.first()).toBeVisible();
  await page.getByRole('button', { name: 'All', exact: true }).click();
  // The page has a button of that name too, until the sheet covers it.
  await expect(page.getByRole('heading', { name: 'Everything at a glance' })).toBeVisible();
  await page.getByRole('button', { name: 'In no group' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeHidden();
});

test('a guest finds a coupon, logs in and collects it', async ({ page }) => {
  await page.goto('/');
  const collect = page.getByRole('button', { name: /^Collect, \$20 off hot pot/ });
  await scrollTo(page, collect);
  await collect.click();
  await submitLoginForm(page);
  await expect(page.getByText('Added to your coupons')).toHaveCount(1);
  await expect(page.getByRole('button', { name: /^Collected, \$20 off hot pot/ })).toBeVisible();

  await page.getByRole('button', { name: '$20 off hot pot from $200', exact: true }).click();
  await page.getByRole('button', { name: 'How to use it' }).click();
  await expect(page.getByRole('img', { name: 'How to use it' })).toBeInViewport();
  await page.getByRole('button', { name: 'Go back' }).last().click();
  await page.getByRole('button', { name: 'Collected', exact: true }).click();
  await expect(page.getByText('Already collected')).toBeVisible();
});

test('stacked banners start with the first one', async ({ page }) => {
  await setSandbox(page, 'home', 'showroom');
  // Stops the banners from moving automatically.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/');
  const pile = page.getByText('imageModule · 2');
  await scrollTo(page, pile);
  await page.getByRole('button', { name: 'Curry in a hurry' }).last().click();
  await expect(page).toHaveURL(/\/products\/04020300/);
});

test('half-filled modules do not break the others', async ({ page }) => {
  await setSandbox(page, 'home', 'showroom');
  await page.goto('/');
  await page.getByRole('tab', { name: 'Half filled' }).click();
  await scrollTo(page, page.getByText('And this is the end'));
  await expect(page.getByText('And this is the end')).toBeVisible();
});
