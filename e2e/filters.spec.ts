import type { Page } from '@playwright/test';
import { expect, test } from './test';

const FRUIT = '/products/01010000';
const found = (page: Page) => page.getByTestId('txtTotal');

test('a list stays filtered by brand, price and offer after a product was opened', async ({ page }) => {
  await page.goto(FRUIT);
  const filter = page.getByTestId('btnFilter').first();
  await filter.click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('checkbox', { name: /^Orchardine/ }).click();
  await dialog.getByRole('checkbox', { name: /^Price drop/ }).click();
  await dialog.getByRole('textbox', { name: 'Lowest price' }).fill('20');
  // The price field still has the focus when the button is tapped.
  await dialog.getByRole('button', { name: 'Apply' }).click();
  await expect(dialog).toHaveCount(0);
  await expect(filter).toHaveText('Filter2');
  const total = (await found(page).textContent()) ?? '';

  await page.getByRole('link').first().click();
  await expect(page).toHaveURL(/\/product\/\d+$/);
  await page.goBack();
  await expect(found(page)).toHaveText(total);
  await filter.click();
  await expect(dialog.getByRole('textbox', { name: 'Lowest price' })).toHaveValue('$20');
  await expect(dialog.getByText(`Matching products: ${Number.parseInt(total, 10)}`)).toBeVisible();

  await dialog.getByRole('button', { name: 'Clear Brand' }).click();
  await expect(dialog.getByRole('checkbox', { checked: true })).toHaveCount(1);
  await dialog.getByRole('button', { name: 'Reset' }).click();
  await dialog.getByRole('button', { name: 'Apply' }).click();
  await expect(filter).toHaveText('Filter');
});

test('a double tap on the filter button selects no value', async ({ page }) => {
  await page.clock.install();
  // In this list, a value appears where the button was.
  await page.goto('/products/03010000');
  const { x, y } = (await page.getByTestId('btnFilter').first().boundingBox())!;
  // With a fake clock, because these would be two separate taps on a slow machine.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 15_000);
  await page.mouse.click(x + 40, y + 10);
  await page.clock.runFor(150);
  await page.mouse.click(x + 40, y + 10);
  await page.clock.resume();
  await expect(page.getByRole('checkbox', { name: /^Newmoor/ })).toBeVisible();
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(0);
});

test('filters without matching products cannot be applied', async ({ page }) => {
  await page.goto(FRUIT);
  await page.getByTestId('btnFilter').first().click();
  const dialog = page.getByRole('dialog');
  const brand = dialog.getByRole('checkbox', { name: /^Greenrill/ });
  await brand.click();
  await dialog.getByRole('textbox', { name: 'Highest price' }).fill('8');
  await dialog.getByRole('textbox', { name: 'Lowest price' }).fill('8');
  await dialog.getByText('Price', { exact: true }).click();
  await expect(dialog.getByText(/^No matching products/)).toBeVisible();
  await expect(dialog.getByRole('button', { name: 'Apply' })).toBeDisabled();
  await expect(brand).toBeChecked();
  await brand.click();
  await expect(brand).not.toBeChecked();
  await dialog.getByRole('button', { name: 'Reset' }).click();
  await expect(dialog.getByRole('button', { name: 'Apply' })).toBeEnabled();
});

test('the price range can be set by dragging and by keyboard', async ({ page }) => {
  await page.goto(FRUIT);
  await page.getByTestId('btnFilter').first().click();
  const thumb = page.getByRole('slider', { name: 'Lowest price' });
  const left = page.getByText(/^Matching products/);
  const whole = (await left.textContent()) ?? '';
  // The pane has to slide in first.
  await page.getByRole('textbox', { name: 'Lowest price' }).hover();
  const { x, y } = (await thumb.boundingBox())!;
  await page.mouse.move(x + 20, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 120, y + 20, { steps: 5 });
  await page.mouse.up();
  await expect(left).not.toHaveText(whole);
  await thumb.focus();
  for (let step = 0; step < 25; step++) await page.keyboard.press('ArrowLeft');
  await expect(left).toHaveText(whole);
});

test('a shopper searches for a filter value, and Escape returns to the filter', async ({ page }) => {
  await page.goto('/products/03010000');
  await page.getByTestId('btnFilter').first().click();
  await page.getByRole('button', { name: 'Show all: Brand' }).click();
  const list = page.getByRole('dialog').last();
  await list.getByRole('textbox', { name: 'Search Brand' }).fill('a+ f');
  await list.getByRole('checkbox').click();
  await expect(list.getByRole('checkbox', { name: /^A\+ Foods/, checked: true })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Clear Brand' })).toBeVisible();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByRole('link').first()).toHaveAccessibleName(/^A\+ Foods/);
});

test('filters that a link has set can be reset like any others', async ({ page }) => {
  await page.goto(`/en/c/03010000?q=${encodeURIComponent(':new:category:03010000:masterBrandName:Newmoor')}`);
  const filter = page.getByTestId('btnFilter').first();
  await expect(filter).toHaveText('Filter1');
  await filter.click();
  await page.getByRole('button', { name: 'Reset' }).click();
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(0);
  // Values that this brand does not have are offered again.
  await expect(page.getByRole('checkbox', { name: /^Greece/ })).toBeVisible();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(filter).toHaveText('Filter');
});

test('the filter stays aligned with its list when the window is resized', async ({ page }) => {
  await page.setViewportSize({ width: 1180, height: 820 });
  await page.goto(FRUIT);
  await page.getByRole('link').first().click();
  const product = page.getByTestId('plpSplitPdpPane');
  await expect(product).toBeVisible();
  // Not with a click: the button still moves while the product opens.
  await page.getByTestId('btnFilter').first().press('Enter');
  for (const width of [1180, 1400, 700]) {
    await page.setViewportSize({ width, height: 820 });
    await expect(async () => {
      const [pane, beside] = [await page.getByRole('dialog').boundingBox(), await product.boundingBox()];
      expect(Math.abs(pane!.x + pane!.width - beside!.x)).toBeLessThan(2);
    }).toPass();
  }
});

test('a filter can be selected again after its request failed', async ({ page }) => {
  await page.goto(FRUIT);
  const filter = page.getByTestId('btnFilter').first();
  await filter.click();
  const dialog = page.getByRole('dialog');
  const brand = dialog.getByRole('checkbox', { name: /^Orchardine/ });
  await page.route('**/products/search*', (route) => route.abort(), { times: 1 });
  await brand.click();
  await expect(dialog.getByText(/Please try again/)).toBeVisible();
  await expect(brand).not.toBeChecked();
  await brand.click();
  await expect(dialog.getByText(/^Matching products/)).toBeVisible();
  await dialog.getByRole('button', { name: 'Apply' }).click();
  await expect(filter).toHaveText('Filter1');
});
