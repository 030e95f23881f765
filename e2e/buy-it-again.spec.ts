import { submitLoginForm, expect, failRequests, test } from './test';

test('a member finds what they have bought before, and buys it again', async ({ page }) => {
  await page.goto('/buy-it-again');
  await submitLoginForm(page);
  const rows = page.getByTestId('btnBuyItAgainProduct2');
  await expect(page.getByText(/^\d+ products$/)).toBeVisible();
  const choose = async (category: string) => {
    const radio = page.getByRole('radio', { name: new RegExp(`^${category} \\(`) }).last();
    const count = Number(/\((\d+)\)/.exec((await radio.textContent()) ?? '')?.[1]);
    await radio.click();
    return count;
  };

  const all = page.getByRole('button', { name: 'All categories' });
  const panel = page.getByRole('heading', { name: 'All categories' });
  await all.click();
  await expect(panel).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(panel).toBeHidden();
  await all.click();
  const wines = await choose('Wine');
  await expect(panel).toBeHidden();
  await expect(rows).toHaveCount(wines);
  await expect(rows).toHaveCount(await choose('Breakfast'));
  // If sorting fails, the list stays as it was and offers a retry.
  const names = () => rows.evaluateAll((all) => all.map((row) => row.getAttribute('aria-label') ?? ''));
  const before = await names();
  await failRequests(page, 'status=500&path=/buyItAgain');
  await page.getByText('Bought recently').click();
  await page.getByText('Price: high to low').click();
  const retry = page.getByTestId('btnCategoryComponentsNeterrorbuttonTouchableOpacity1');
  await expect(retry).toBeVisible();
  expect(await names()).toEqual(before);
  await failRequests(page, '');
  await retry.click();
  await expect(retry).toBeHidden();
  await expect.poll(names).not.toEqual(before);

  const add = page.getByRole('button', { name: 'Add to cart' });
  const count = await add.count();
  await add.first().click();
  await page.getByRole('button', { name: 'One less' }).click();
  await expect(add).toHaveCount(count);

  // A tap on the stars opens the product, as anywhere else on the row.
  await page.getByTestId('commonButtonRatingStars').first().click({ force: true });
  await expect(page).toHaveURL(/\/product\//);
});
