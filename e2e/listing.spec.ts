import type { Page } from '@playwright/test';
import { expect, scrollPositionOf, scrollDown, test } from './test';

const FRUIT = '/products/01010000';
const cards = (page: Page) => page.getByRole('link');
const scrollBy = async (page: Page, distance: number) => {
  await page.mouse.move(100, 500);
  await page.mouse.wheel(0, distance);
};

test('going back from a product restores the scroll position of the list', async ({ page }) => {
  await page.goto(FRUIT);
  await expect(cards(page).first()).toBeVisible();
  await scrollDown(page, 2400);
  // Right after a jump, the list is still blank, so this waits for a product there.
  await page.getByRole('link', { name: 'Orchardine Conference Pears, 4 pcs' }).click();
  await expect(page).toHaveURL(/\/product\/\d+$/);
  await page.goBack();
  await expect(page).toHaveURL(FRUIT);
  await expect.poll(() => scrollPositionOf(page)).toBe(2400);
});

test('more products load while the shopper scrolls, until the end of the list', async ({ page }) => {
  await page.goto(FRUIT);
  await expect(cards(page).first()).toBeVisible();
  await expect(async () => {
    await scrollBy(page, 2000);
    await expect(page.getByText('You have reached the end')).toBeInViewport({ timeout: 100 });
  }).toPass();
  const [total = ''] = /\d+/.exec((await page.getByText(/\d+ found/).textContent()) ?? '') ?? [];
  expect(Number(total)).toBeGreaterThan(20);
});

for (const { width, url, close } of [
  { width: 390, url: /\/product\/\d+$/, close: 'Go back' },
  { width: 1024, url: FRUIT, close: 'Close product' },
])
  test(`the keyboard opens a product and returns to it, ${width} wide`, async ({ page }) => {
    await page.setViewportSize({ width, height: 768 });
    await page.goto(FRUIT);
    const card = cards(page).nth(1);
    await card.press('Enter');
    const button = page.getByRole('button', { name: close });
    await expect(button).toBeVisible();
    await expect(page).toHaveURL(url);
    // Until its code has loaded, a page has a different back button.
    await expect(page.getByRole('tab', { name: 'Details' })).toBeVisible();
    await page.keyboard.press('Tab');
    await expect(button).toBeFocused();
    await page.keyboard.press('Enter');
    await expect(card).toBeFocused();
  });

test('sorting returns to the top of the list, and more products load although an older page is still loading', async ({
  page,
}) => {
  await page.goto(FRUIT);
  await expect(page.getByRole('tab', { name: 'Citrus' })).toBeVisible();
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  const further = (sort: string) => (url: URL) =>
    url.pathname.endsWith('/products/search') &&
    url.searchParams.get('sort') === sort &&
    url.searchParams.get('currentPage') !== '0';
  const isHeld = page.waitForRequest((request) => further('bestSeller')(new URL(request.url())));
  await page.route(further('bestSeller'), async (route) => {
    await released;
    await route.continue();
  });
  await scrollBy(page, 1500);
  await isHeld;
  const goesOn = page.waitForRequest((request) => further('price-asc')(new URL(request.url())));
  await page.getByTestId('btnSorting').first().click();
  await page.getByRole('radio', { name: 'Price: low to high' }).click();
  await goesOn;
  await expect.poll(() => scrollPositionOf(page)).toBe(0);
  release();
});

test('a list stays filtered after it was sorted and after a product was opened', async ({ page }) => {
  await page.goto(FRUIT);
  const filter = page.getByTestId('btnFilter').first();
  await filter.click();
  for (const name of [/^Greenrill/, /^Price drop/]) await page.getByRole('checkbox', { name }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(filter).toHaveText('Filter2');
  // The pane still covers the list while it closes.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  const total = await page.getByText(/\d+ found/).textContent();
  await page.getByTestId('btnSorting').first().click();
  await page.getByRole('radio', { name: 'Price: low to high' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await cards(page).first().click();
  await expect(page).toHaveURL(/\/product\/\d+$/);
  await page.goBack();
  await expect(filter).toHaveText('Filter2');
  await expect(page.getByText(/\d+ found/)).toHaveText(total ?? '');
});

test('a sort order can be chosen again after its request failed', async ({ page }) => {
  await page.goto(FRUIT);
  await expect(page.getByRole('tab', { name: 'Citrus' })).toBeVisible();
  const choose = async () => {
    await page.getByTestId('btnSorting').first().click();
    await page.getByRole('radio', { name: 'Price: low to high' }).click();
  };
  const sorted = (url: URL) =>
    url.pathname.endsWith('/products/search') && url.searchParams.get('sort') === 'price-asc';
  await page.route(sorted, (route) => route.fulfill({ status: 500, json: {} }), { times: 1 });
  await choose();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page.getByTestId('btnSorting').first()).toHaveText('Popularity');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  const sorts: (string | null)[] = [];
  page.on('request', (request) => {
    const { searchParams } = new URL(request.url());
    if (searchParams.get('currentPage') === '2') sorts.push(searchParams.get('sort'));
  });
  await expect(async () => {
    await scrollBy(page, 900);
    expect(sorts).toEqual(['bestSeller']);
  }).toPass();
  await scrollBy(page, -9000);
  const again = page.waitForResponse((response) => response.ok() && sorted(new URL(response.url())));
  await choose();
  await again;
});

for (const url of ['/products/03010000', '/search/milk'])
  test(`a list at ${url} that is filtered while it is being sorted ends up with both`, async ({ page }) => {
    await page.goto(url);
    await expect(cards(page).first()).toBeVisible();
    const sorted = (asked: URL) =>
      asked.pathname.endsWith('/products/search') && asked.searchParams.get('sort') === 'price-asc';
    let release = () => {};
    const released = new Promise<void>((resolve) => (release = resolve));
    await page.route(sorted, async (route) => (await released, route.continue()), { times: 1 });
    await page.getByTestId('btnSorting').first().click();
    await page.getByRole('radio', { name: 'Price: low to high' }).click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await page.getByTestId('btnFilter').first().click();
    await page.getByRole('checkbox', { name: /^Price drop/ }).click();
    await page.getByRole('button', { name: 'Apply' }).click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    release();
    await expect(page.getByTestId('btnSorting').first()).toHaveText('Price: low to high');
    await expect(page.getByTestId('btnFilter').first()).toHaveText('Filter1');
    await expect(async () => {
      // Rows are recycled, so only their positions show the order.
      const names = await cards(page).evaluateAll((all) =>
        all
          .map((card) => ({ name: card.getAttribute('aria-label') ?? '', ...card.getBoundingClientRect().toJSON() }))
          .toSorted((one, other) => one.y - other.y || one.x - other.x)
          .map(({ name }) => String(name)),
      );
      const prices = names.flatMap((name) => /\$([\d.]+)/.exec(name)?.[1] ?? []).map(Number);
      expect(prices.length).toBeGreaterThan(1);
      expect(prices).toEqual(prices.toSorted((a, b) => a - b));
    }).toPass();
  });

test.describe('on a wide screen', () => {
  test.use({ viewport: { width: 1024, height: 768 } });
  test('a product opens beside its list, and keeps its state when the window is resized', async ({ page }) => {
    await page.goto(FRUIT);
    const product = page.getByTestId('plpSplitPdpPane');
    await cards(page).nth(1).click();
    await expect(product).toBeVisible();
    await expect(page).toHaveURL(FRUIT);
    // The quantity and the selected tab are kept.
    const quantity = (count: number) => page.getByRole('button', { name: `Quantity ${count}, ` });
    await product.getByTestId('btnPlus').last().click();
    await expect(quantity(2)).toBeVisible();
    const details = page.getByRole('tab', { name: 'Details', selected: true });
    // A section that loads during the press adds a tab, and so moves the others away from the mouse.
    await expect(async () => {
      await product.getByRole('tab', { name: 'Details' }).click();
      await expect(details).toBeVisible({ timeout: 2000 });
    }).toPass();
    await page.setViewportSize({ width: 420, height: 768 });
    await expect(page).toHaveURL(/\/product\/\d+$/);
    await expect(quantity(2)).toBeVisible();
    await expect(details).toBeVisible();
    await page.setViewportSize({ width: 1024, height: 768 });
    await expect(page).toHaveURL(FRUIT);
    await expect(product).toBeVisible();
    await expect(details).toBeVisible();
    // Even at the smallest width for two panes, each button keeps its size.
    await page.setViewportSize({ width: 600, height: 768 });
    await product
      .getByTestId('btnPlus')
      .last()
      .click({ position: { x: 40, y: 22 } });
    await expect(quantity(3)).toBeVisible();
    await page.goBack({ timeout: 500 }).catch(() => undefined);
    await expect(product).toHaveCount(0);
    await expect(page).toHaveURL(FRUIT);
  });
});

for (const text of ['100%', 'A+ Foods', '../', '牛奶', '?#&'])
  test(`a link to "${text}" finds products or nothing`, async ({ page }) => {
    await page.goto(`/products/${encodeURIComponent(text)}`);
    await expect(page.getByText(/Nothing here at the moment|\d+ found/)).toBeVisible();
    await expect(page.getByRole('alert')).toHaveCount(0);
  });

test('a quantity can be typed on a product card, without covering the price', async ({ page }) => {
  await page.goto('/products/03010000');
  const price = page.getByTestId('viewMemberPrice');
  const card = page.locator(':has(> [role=link])').filter({ has: price }).first();
  await card.getByTestId('btnPdpAddToCart').click();
  const minus = card.getByTestId('btnMinus');
  await expect(minus).toBeVisible();
  const [tag, button] = [(await card.getByTestId('viewMemberPrice').boundingBox())!, (await minus.boundingBox())!];
  expect(tag.y + tag.height).toBeLessThanOrEqual(button.y);

  const quantity = card.getByTestId('btnAddToCartWithValue');
  const field = card.getByTestId('inputQty');
  // The number is selected a moment after the field is focused. Shoppers hardly ever type that fast.
  const isSelected = () => field.evaluate((input: HTMLInputElement) => input.selectionStart !== input.selectionEnd);
  await quantity.press('Enter');
  await expect.poll(isSelected).toBe(true);
  await page.keyboard.type('12');
  await page.keyboard.press('Enter');
  await expect(quantity).toHaveText('12');
  await expect(card.getByTestId('btnPlus')).toBeFocused();
  await quantity.click();
  await expect.poll(isSelected).toBe(true);
  await page.keyboard.type('3');
  await page.mouse.click(5, 400);
  await expect(quantity).toHaveText('3');
});
