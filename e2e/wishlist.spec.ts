import { products } from '../sandbox/product/catalogue';
import { submitLoginForm, expect, failRequests, setSandbox, test } from './test';

test('a guest who saves a product logs in, returns to it and chooses a list', async ({ page }) => {
  await page.goto('/products/01010000');
  const hearts = page.getByRole('button', { name: 'Save to a list' });
  await hearts.first().click();
  await submitLoginForm(page);
  await expect(page).toHaveURL('/products/01010000');

  await page.getByRole('button', { name: 'Picnic' }).click();
  await expect(page.getByText('Saved to your list')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Picnic' })).toBeHidden();

  await hearts.nth(1).click();
  await page.getByRole('button', { name: 'New list' }).click();
  await page.getByRole('textbox', { name: 'Name of the list' }).fill('Summer');
  await page.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByText('You have a new list: “Summer”')).toBeVisible();
  await hearts.nth(2).click();
  await expect(page.getByRole('button', { name: 'Summer' })).toBeVisible();
});

test('a member fills a list, renames it, buys its products and deletes it', async ({ page }) => {
  const tab = page.getByRole('tab', { name: 'My List' });
  const back = page.getByRole('button', { name: 'Go back' });
  const products = page.getByRole('button', { name: /^Remove, / });
  const heading = (name: string) => page.getByRole('heading', { name, exact: true });
  await page.goto('/');
  await tab.click();
  await submitLoginForm(page);
  await expect(page.getByRole('link', { name: 'Picnic, 1 product' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('link', { name: 'Picnic, 1 product' })).toBeVisible();

  await page.goto('/products/01020000');
  await page.getByRole('button', { name: /^Save to a list, .*Pak Choi/ }).click();
  await page.getByRole('button', { name: 'Picnic' }).click();
  await expect(page.getByText('Saved to your list')).toBeVisible();
  await page.goto('/');
  await tab.click();
  await page.getByRole('link', { name: 'Picnic, 2 products' }).dblclick();
  await expect(products).toHaveCount(2);

  await page.getByRole('button', { name: 'Rename the list' }).click();
  await page.getByRole('textbox').fill('My list');
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByText('You already have a list with this name')).toBeVisible();
  await page.getByRole('textbox').fill('Garden & 花園');
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(heading('Garden & 花園')).toBeVisible();

  await page.getByRole('button', { name: /^Remove, .*Pak Choi/ }).dblclick();
  await expect(products).toHaveCount(1);
  await page.getByText('Undo').click();
  await expect(products).toHaveCount(2);

  await page.getByRole('button', { name: /^Add to cart, .*Pak Choi/ }).click();
  await expect(page.getByRole('button', { name: 'One less' })).toBeVisible();
  await page.getByRole('button', { name: 'Select' }).click();
  await page.getByRole('checkbox', { name: 'Select all' }).click();
  await page.getByRole('button', { name: 'Add to cart (2)' }).dblclick();
  await expect(page.getByRole('button', { name: 'Select' })).toBeVisible();

  await page.goto('/cart');
  await expect(page.getByRole('textbox', { name: /^Quantity, .*Pak Choi/ })).toHaveValue('2');
  await page.getByRole('button', { name: /^Move to a list, .*Pak Choi/ }).click();
  await page.getByRole('button', { name: 'My list Default' }).click();
  await expect(page.getByText('Moved to your list')).toBeVisible();
  await back.click();
  await tab.click();
  await expect(page.getByRole('link', { name: 'My list, 3 products' })).toBeVisible();
  await page.getByRole('button', { name: 'Remove, Garden & 花園' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('You have no list of your own yet.')).toBeVisible();
});

test('parts of a list that fail to load can be loaded again, and the rest stays', async ({ page }) => {
  const products = page.getByRole('button', { name: /^Remove, / });
  const retry = page.getByRole('button', { name: 'Could not load. Try again' });
  await page.goto('/my-list/WL3001');
  await submitLoginForm(page, 'tse.mei.ling');
  // The sixth one is no longer sold.
  await expect(products).toHaveCount(5);
  // Removing the last product of a category also removes its filter.
  await page.getByRole('radio', { name: 'Breakfast (1)' }).click();
  await expect(products).toHaveCount(1);
  await products.click();
  await expect(products).toHaveCount(4);
  await expect(page.getByRole('radio', { name: 'All' })).toBeChecked();

  await failRequests(page, 'status=500&path=/wishlist/s/');
  await page.getByRole('radio', { name: 'Fruit (3)' }).click();
  await expect(retry).toBeVisible();
  await expect(products).toHaveCount(4);
  await failRequests(page, '');
  await retry.click();
  await expect(products).toHaveCount(3);
  await expect(retry).toBeHidden();

  await failRequests(page, 'status=500&path=/entries/');
  const failure = page.getByRole('button', { name: 'OK' });
  // So soon after another removal, this one can be ignored as the second half of a double tap.
  await expect(async () => {
    if (!(await failure.isVisible()))
      await page.getByRole('button', { name: /^Remove, .*Lemons/ }).click({ timeout: 1000 });
    await expect(failure).toBeVisible({ timeout: 500 });
  }).toPass();
  await failure.click();
  await expect(products).toHaveCount(3);
  await failRequests(page, '');
  await page.getByRole('button', { name: /^Remove, .*Lemons/ }).click();
  await expect(page.getByRole('radio', { name: 'Fruit (2)' })).toBeChecked();

  await page.getByRole('radio', { name: 'Birthday' }).click();
  await expect(products).toHaveCount(3);
  await page.evaluate(() => void Object(globalThis).changeLanguage('ZT'));
  await expect(page.getByText('3 件貨品')).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Birthday' })).toBeVisible();
});

test('a member finds a recently viewed product among their lists, and adds it to the cart', async ({ page }) => {
  await page.goto('/my-list');
  await submitLoginForm(page);
  await expect(page.getByRole('link', { name: 'Recently viewed, 0 products' })).toBeVisible();
  await page.goto('/product/101800');
  await expect(page.getByRole('button', { name: /Add to cart/ }).first()).toBeVisible();
  await page.goto('/my-list');
  await page.getByRole('link', { name: 'Recently viewed, 1 product' }).click();
  await expect(page).toHaveURL('/recently-viewed');
  await page.getByRole('button', { name: /^Add to cart, / }).click();
  await expect(page.getByText('Added to your cart')).toBeVisible();
});

test('the rest of the recently viewed products waits for a retry if it fails to load', async ({ page }) => {
  await page.goto('/my-list');
  await submitLoginForm(page);
  await expect(page.getByRole('link', { name: /^Recently viewed/ })).toBeVisible();
  await page.addInitScript(
    (viewedProductsCode) => {
      const state = JSON.parse(localStorage.getItem('persist:primary') ?? '{}') as Record<string, string>;
      localStorage.setItem(
        'persist:primary',
        JSON.stringify({ ...state, search: JSON.stringify({ viewedProductsCode }) }),
      );
    },
    products.slice(0, 30).map(({ code }) => code),
  );
  await page.goto('/recently-viewed');
  await expect(page.getByRole('button', { name: /^Add to cart, / }).first()).toBeVisible();
  await failRequests(page, 'status=500&delay=300&path=/products/search');
  const again = page.getByRole('button', { name: /Try again/ });
  await page.mouse.move(190, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 1000);
    await expect(again).toBeInViewport({ timeout: 200 });
  }).toPass();
  let requests = 0;
  page.on('request', (request) => void (requests += Number(request.url().includes('/products/search'))));
  await page.waitForTimeout(1000);
  expect(requests).toBe(0);
  await failRequests(page, '');
  await again.click();
  await expect(again).toHaveCount(0);
});

test('a member asks for a back-in-stock alert, and buys the product once it is available', async ({ page }) => {
  await page.goto('/product/301300');
  await page.getByText('Tell me when it is back').first().click();
  await submitLoginForm(page);
  await expect(page).toHaveURL('/product/301300');
  await page.goto('/my-list');
  await page.getByRole('link', { name: 'Back-in-stock alerts, 1 product' }).click();
  await expect(page.getByRole('main').getByText('Sold out')).toBeVisible();
  await expect(page.getByRole('button', { name: /^Add to cart/ })).toBeHidden();

  await setSandbox(page, 'restocked', '301300');
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Back in stock' })).toBeVisible();
  await page.getByRole('button', { name: /^Add to cart, / }).click();
  await expect(page.getByText('Added to your cart')).toBeVisible();
  await page.getByRole('button', { name: /^Remove, / }).click();
  await expect(page.getByText('Tap the bell on a sold-out product')).toBeVisible();
  await page.goto('/cart');
  await expect(page.getByRole('textbox', { name: /^Quantity, .*Oat Drink/ })).toHaveValue('1');

  await page.goto('/settings');
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
  await page.goto('/awaited');
  await submitLoginForm(page, 'ho.wing.yan');
  await expect(page.getByText('26 products').first()).toBeVisible();
});

test('a whole list goes into the cart, except sold-out products', async ({ page }) => {
  await page.goto('/my-list/WL3001');
  await submitLoginForm(page, 'tse.mei.ling');
  await expect(page.getByRole('button', { name: /^Remove, / })).toHaveCount(5);
  await page.goto('/lists-to-buy');
  await page.getByRole('button', { name: 'Add all to cart' }).dblclick();
  await expect(page.getByText(/Could not be added:.*Green Apples/s)).toBeVisible();
  await page.getByText('View cart').click();
  await expect(page.getByRole('textbox', { name: /^Quantity, .*Strawberries/ })).toHaveValue('1');
});

test('a member whose login expires while they create a list logs in again and returns', async ({ page }) => {
  await page.goto('/my-list');
  await submitLoginForm(page, 'tse.mei.ling');
  await page.getByRole('button', { name: 'New list' }).click();
  await page.getByRole('textbox', { name: 'Name of the list' }).fill('Party');
  // Revokes the token only when the list is sent, because another request would report it first.
  await page.route(/\?wishlistName=/, async (route) => {
    const token = (await route.request().headerValue('Authorization'))?.replace(/^bearer /i, '') ?? '';
    const server = new URL('/authorizationserver/oauth/revoke', route.request().url());
    await page.request.post(server.href, { form: { token } });
    await route.continue();
  });

  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByText('Please log in again')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await submitLoginForm(page);
  await expect(page).toHaveURL('/my-list');
  await expect(page.getByRole('button', { name: 'New list' })).toBeVisible();
});
