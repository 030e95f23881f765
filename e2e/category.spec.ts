import { expect, failRequests, test } from './test';

test('the category menu keeps its position while the shopper looks at products', async ({ page }) => {
  await page.goto('/');
  const tab = (name: string) => page.getByRole('tab', { name, exact: true });
  const group = tab('Cheese, Butter & Eggs');
  const isAsLeft = async () => {
    await expect(group).toHaveAttribute('aria-selected', 'true');
    await expect(page.getByRole('button', { name: 'Tofu' })).toBeInViewport({ ratio: 1 });
  };

  await tab('Category').click();
  await tab('Dairy & Eggs').click();
  await group.click();
  await page.getByRole('button', { name: 'Tofu' }).click();
  await expect(page).toHaveURL('/products/03020400');
  await page.getByRole('button', { name: 'Go back' }).click();
  await isAsLeft();

  await page.getByRole('button', { name: 'Cheese, Butter & Eggs' }).press('Enter');
  await expect(page).toHaveURL('/products/03020000');
  await page.goBack();
  await isAsLeft();

  // Scrolling up manually selects the group above again.
  await page.getByRole('button', { name: 'Tofu' }).hover();
  await page.mouse.wheel(0, -2000);
  await expect(tab('Milk & Yoghurt')).toHaveAttribute('aria-selected', 'true');
  await tab('Home').click();
  await tab('Category').click();
  await expect(tab('Fruit & Vegetables')).toHaveAttribute('aria-selected', 'true');
});

test('a menu that fails to load can be loaded again', async ({ page }) => {
  await page.goto('/');
  await failRequests(page, 'status=500&path=/app/categories');
  await page.getByRole('tab', { name: 'Category' }).click();
  const retry = page.getByRole('button', { name: 'Could not load. Try again' });
  await expect(retry).toBeVisible();
  // The menu is requested again automatically once the cart has loaded.
  await page.waitForLoadState('networkidle');
  await failRequests(page, '');
  await retry.click();
  await expect(page.getByRole('tab', { name: 'Dairy & Eggs' })).toBeVisible();
});
