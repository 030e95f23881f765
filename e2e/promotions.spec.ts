import { expect, failRequests, logIn, scrollPositionOf, test } from './test';

test('a banner on the home page leads to a promotion, which keeps its filter and position after a product was opened', async ({
  page,
}) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Hot pot tonight?' }).click();
  await expect(page.getByRole('heading', { name: 'Hot pot night' })).toBeVisible();
  await expect(page.getByText('80 found')).toBeVisible();
  // Filters by category, and then by brand.
  await page.getByRole('checkbox', { name: /^Leafy Greens/ }).click();
  await expect(page.getByText('9 found')).toBeVisible();
  const filter = page.getByTestId('btnFilter').first();
  await filter.click();
  await page
    .getByRole('dialog')
    .getByRole('checkbox', { name: /^Greenrill/ })
    .click();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  const total = (await page.getByText(/^\d found$/).textContent()) ?? '';

  const card = page.getByRole('link', { name: /^Greenrill/ }).last();
  await card.scrollIntoViewIfNeeded();
  const before = await scrollPositionOf(page);
  await page
    .getByRole('button', { name: /^Add to cart/ })
    .last()
    .click();
  await card.click();
  await expect(page).toHaveURL(/\/product\/\d+$/);
  await page.goBack();
  await expect(page.getByText(total, { exact: true })).toHaveCount(1);
  await expect.poll(() => scrollPositionOf(page)).toBe(before);
  await page.reload();
  await expect(page.getByText('80 found')).toBeVisible();
});

test('a page made by editors shows the modules that load, and runs no scripts', async ({ page }) => {
  page.on('dialog', () => expect.soft('a script of the page').toBe('left out'));
  await page.route('**/cms/components*week-icecream*', (route) => route.fulfill({ status: 500, json: {} }));
  await page.goto('/offers?page=/mp/brand-week');
  await expect(page.getByRole('link', { name: 'Fresh from the farm' })).toBeVisible();
  const row = page.getByRole('tab', { name: 'Evenings' });
  await row.click();
  await expect(row).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByRole('link', { name: /Strawberry Jam/ })).toHaveCount(0);
  await page.getByRole('link', { name: 'Fresh from the farm' }).click();
  await expect(page).toHaveURL('/brands/newmoor');
  await page.getByRole('link', { name: /^Fresh Milk/ }).click();
  await expect(page.getByRole('heading', { name: 'Fresh Milk' })).toBeVisible();
});

test('a set is added to the cart completely or not at all, and only once', async ({ page }) => {
  await logIn(page);
  await page.goto('/offers?page=/mp/brand-week');
  const open = (name: string) => page.getByRole('button', { name: `View set: ${name}` }).click();
  await open('Slow mornings');
  await expect(page.getByText('Oat Drink')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Sold out' })).toBeDisabled();
  await page.goBack();

  await open('Hot pot tonight?');
  const add = page.getByRole('button', { name: 'Add the set to the cart' });
  const told = async (words: RegExp) => {
    await add.click();
    await page.getByRole('alertdialog').filter({ hasText: words }).getByRole('button', { name: 'OK' }).click();
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
  };
  const refusal = 'code=E118001&path=/bundles/hotpot&times=1';
  await failRequests(page, refusal);
  await told(/your cart stays as it was/);
  await page.route('**/bundles/hotpot*', (route) => route.abort(), { times: 1 });
  await told(/Please try again/);
  await add.dblclick();
  await expect(add).toBeHidden();
  await expect(page.getByText('Added to your cart')).toBeVisible();
  await expect(page.getByRole('button', { name: /cart.*5/i }).first()).toBeVisible();

  await page.goto('/bundles');
  await page.getByRole('button', { name: 'Add the set to the cart' }).nth(1).dblclick();
  await expect(page.getByRole('button', { name: /cart.*9/i }).first()).toBeVisible();
  await page.goto('/cart');
  // The prices of the sets, $165.90 and $124.90, and $60.00 for the delivery.
  await expect(page.getByText('$350.80').first()).toBeVisible();
});

test('deals, favourite brands and a tab’s products can be loaded again after a failure', async ({ page }) => {
  for (const { address, path, thing } of [
    { address: '/deals', path: '/decorateCategory/', thing: page.getByRole('tab', { name: 'Fresh' }) },
    { address: '/favourite-brands', path: '/personalizedBrand', thing: page.getByText('Henlea Farm').first() },
    {
      address: '/offers?page=/mp/brand-week',
      path: '/products/search',
      thing: page.getByRole('link', { name: /^Pell & Dorrit Strawberry Jam/ }),
    },
  ]) {
    await failRequests(page, `status=500&path=${path}`);
    await page.goto(address);
    const again = page.getByRole('button', { name: 'Could not load. Try again' });
    await expect(again).toBeVisible();
    await failRequests(page, '');
    await expect(async () => {
      // The page also loads again automatically, once the guest's cart has been created.
      if (await again.isVisible()) await again.click({ timeout: 1000 });
      await expect(thing).toBeVisible({ timeout: 2000 });
    }).toPass();
  }
});
