import { expect, test } from './test';

test('a shopper finds a brand by its initial or name, and opens its page', async ({ page }) => {
  const refused: string[] = [];
  page.on('response', (response) => {
    if (response.status() >= 400) refused.push(response.url());
  });
  await page.goto('/brands');
  const letters = page.getByRole('slider', { name: 'Letter' });
  const last = page.getByRole('link', { name: 'Zestlark' });
  await expect(page.getByRole('link', { name: 'A+ Foods' })).toBeInViewport();
  const { x, y, width, height } = (await letters.boundingBox())!;
  await page.mouse.move(x + width / 2, y + 5);
  await page.mouse.down();
  await page.mouse.move(x + width / 2, y + height - 25, { steps: 5 });
  await page.mouse.up();
  await expect(letters).toHaveAttribute('aria-valuetext', 'Z');
  await expect(last).toBeInViewport();

  await page.getByRole('textbox', { name: 'Search' }).fill('pell &');
  await page.getByRole('link', { name: 'Pell & Dorrit' }).click();
  await expect(page.getByRole('heading', { name: 'Pell & Dorrit' })).toBeVisible();
  await expect(page.getByRole('link', { name: /^Pell & Dorrit/ }).first()).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('textbox', { name: 'Search' })).toHaveValue('pell &');

  await page.getByRole('link', { name: 'Pell & Dorrit' }).click();
  await expect(page.getByRole('heading', { name: 'Pell & Dorrit' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Pell & Dorrit' })).toBeVisible();
  await expect(page.getByRole('link', { name: /^Pell & Dorrit/ }).first()).toBeVisible();
  expect(refused).toEqual([]);
});

test('brands that failed to load can be loaded again', async ({ page }) => {
  for (const path of ['**/brand/brandlist*', '**/filtered_brands_with_statistics*'])
    await page.route(path, (route) => route.fulfill({ status: 500, json: {} }), { times: 1 });
  await page.goto('/brands');
  await page.getByTestId('btnCategoryComponentsNeterrorbuttonTouchableOpacity1').click();
  await expect(page.getByRole('link', { name: 'A+ Foods' })).toBeVisible();
});

test('brands load page by page if the complete list fails', async ({ page }) => {
  await page.route('**/brand/brandlist*', (route) => route.fulfill({ status: 500, json: {} }));
  await page.goto('/brands');
  await expect(page.getByRole('link', { name: 'A+ Foods' })).toBeVisible();
  await page.getByRole('slider', { name: 'Letter' }).focus();
  for (let letter = 0; letter < 25; letter++) await page.keyboard.press('ArrowDown');
  const last = page.getByRole('link', { name: 'Zestlark' });
  await expect(last).toBeInViewport();
  await page.getByRole('textbox', { name: 'Search' }).fill('zest');
  await expect(page.getByRole('link')).toHaveCount(1);
  await last.click();
  await expect(page.getByRole('heading', { name: 'Zestlark' })).toBeVisible();
});

test('in landscape, the whole letter index fits beside the brands and can be tapped', async ({ page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await page.goto('/brands');
  const letters = page.getByRole('slider', { name: 'Letter' });
  const field = (await page.getByRole('textbox', { name: 'Search' }).boundingBox())!;
  await expect(async () => {
    const { y, height } = (await letters.boundingBox())!;
    expect(y).toBeGreaterThan(field.y + field.height);
    expect(y + height).toBeLessThanOrEqual(390);
  }).toPass();
  const { x, y, width, height } = (await letters.boundingBox())!;
  await page.mouse.click(x + width / 2, y + height - 2);
  await expect(page.getByRole('heading', { name: '#', exact: true })).toBeInViewport();
});
