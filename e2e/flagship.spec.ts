import { expect, scrollPositionOf, scrollDown, test } from './test';

test('a link opens a brand’s store, where a shopper browses categories, searches, opens a product and goes back', async ({
  page,
}) => {
  await page.goto('/en/lf/mistfold');
  await expect(page.getByRole('heading', { name: 'Mistfold Tea' }).first()).toBeVisible();
  await expect(page.getByText('From the tea master')).toBeAttached();
  // Empty and unknown components take up no space.
  await expect(page.getByText('A season that is over')).toHaveCount(0);
  await expect(page.getByText('Nobody knows me')).toHaveCount(0);

  await page.getByRole('tab', { name: 'Products' }).click();
  await page.getByRole('button', { name: 'Cold Drinks (8)' }).click();
  await page.getByRole('button', { name: 'Bottled Tea (8)' }).click();
  await expect(page.getByText('8 found')).toBeVisible();
  await page.reload();
  await expect(page.getByText('8 found')).toBeVisible();

  await page.getByRole('button', { name: 'Search' }).click();
  const words = page.getByRole('textbox', { name: 'Search' });
  await expect(words).toHaveAttribute('placeholder', 'Search in Mistfold Tea');
  await words.fill('milk');
  await words.press('Enter');
  await expect(page.getByText('1 from Mistfold Tea')).toBeVisible();
  await page.reload();
  await expect(page.getByText('1 from Mistfold Tea')).toBeVisible();
  await page.getByRole('link', { name: /^Mistfold Tea Hong Kong-Style Milk Tea/ }).click();
  await expect(page.getByRole('button', { name: 'Add to cart' })).toBeVisible();
  await expect(page.getByRole('link', { name: /Newmoor/ })).toHaveCount(0);
  for (let step = 0; step < 3; step++) await page.goBack();
  await expect(page.getByText('8 found')).toBeVisible();
});

test('a store’s list keeps its order, filters and position while a product is open', async ({ page }) => {
  await page.goto('/brand-stores/dizederorado?supplier=yes&tab=1');
  const products = page.getByRole('link', { name: /\$/ });
  await page.getByRole('checkbox', { name: 'Wine (13)' }).click();
  await page.getByTestId('btnSorting').click();
  await page.getByRole('radio', { name: 'Price: low to high' }).click();
  // Playwright would scroll the list while it waits for the sheet to close, and miss the filter button.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByText('13 found')).toBeVisible();
  await page.getByTestId('btnFilter').click();
  await page.getByText('Kestrel Fold').last().click();
  await page.getByTestId('btnCancelReset').click();
  await expect(page.getByText('3 found', { exact: true })).toBeVisible();
  const cheapestFirst = [/Cabernet Sauvignon/, /Chardonnay/, /Old Vine Shiraz/];
  await expect(products).toHaveCount(3);
  for (const [place, name] of cheapestFirst.entries()) await expect(products.nth(place)).toHaveAccessibleName(name);
  await page.getByRole('link', { name: /Chardonnay/ }).click();
  await expect(page.getByRole('button', { name: 'Add to cart' })).toBeVisible();
  await page.goBack();
  await expect(page.getByText('3 found', { exact: true })).toBeVisible();
  for (const [place, name] of cheapestFirst.entries()) await expect(products.nth(place)).toHaveAccessibleName(name);
  // Another category resets the filter, but keeps the sort order.
  await page.getByRole('checkbox', { name: 'All (23)' }).click();
  await expect(page.getByText('23 found')).toBeVisible();
  await expect(page.getByTestId('btnSorting')).toContainText('Price: low to high');

  const title = page.getByRole('heading', { name: 'Products' });
  await expect(products.first()).toHaveAccessibleName(/Non-Alcoholic Sparkling/);
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 1500);
  await expect(title).not.toBeInViewport();
  await page.getByRole('tab', { name: 'Products' }).dblclick();
  await expect(title).toBeInViewport();
});

test('a store’s overview returns to its position once, and then stays where the shopper scrolls', async ({ page }) => {
  await page.goto('/brand-stores/mistfold');
  await expect(page.getByText('From the tea master')).toBeAttached();
  await scrollDown(page, 600);
  await page.getByRole('tab', { name: 'Products' }).click();
  await expect(page.getByText('From the tea master')).toHaveCount(0);
  await page.getByRole('tab', { name: 'Store' }).click();
  await expect.poll(() => scrollPositionOf(page)).toBe(600);

  await scrollDown(page, 0);
  await page.getByRole('button', { name: 'More' }).click();
  await page.waitForTimeout(300);
  expect(await scrollPositionOf(page)).toBe(0);
});

test('links in a store’s description open in the app, not inside the description', async ({ page }) => {
  await page.goto('/brand-stores/dizederorado?supplier=yes&tab=3');
  await expect(page.getByText('Only for people aged 18 and over.')).toBeVisible();
  await page.getByRole('tab', { name: 'About' }).click();
  await page.frameLocator('iframe').getByRole('link', { name: 'All brand stores' }).click();
  await expect(page.getByRole('heading', { name: 'Featured stores' })).toBeVisible();
  await page.getByRole('button', { name: 'Hearthlin' }).click();
  await expect(page.getByText('Sunday breakfast')).toBeVisible();
});
