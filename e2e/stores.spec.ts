import { expect, failRequests, test, turnWheel } from './test';

test('a shopper finds a store by area and services, and gets directions', async ({ page, context }) => {
  // The list works without a position.
  await page.goto('/stores');
  const card = (name: string | RegExp) => page.getByRole('button', { name });
  await expect(card(/^Larchmart Quay Street/)).toBeVisible();

  await card('Area').click();
  await turnWheel(page.getByRole('slider'));
  await card('OK').click();
  await card('Filter').click();
  await page.getByRole('checkbox', { name: 'Parking' }).click();
  await page.getByRole('checkbox', { name: /^Larchmart Fresh/ }).click();
  await card(/^Confirm/).click();
  await expect(card('Filter (2)')).toBeVisible();
  await page.getByRole('textbox').fill('tamarisk');
  await expect(card(/^Larchmart/)).toHaveCount(0);
  const store = card(/^Southern, Tamarisk Road/);
  await expect(store).toBeVisible();

  await store.click();
  await expect(page.getByRole('heading', { name: 'Southern, Tamarisk Road' })).toBeVisible();
  await expect(page.getByRole('link', { name: '2500 0370' })).toBeVisible();
  await expect(page.getByText('© OpenStreetMap contributors')).toBeVisible();
  // A pinch on a trackpad zooms the map, but not the page.
  const trackpad = await context.newCDPSession(page);
  const pinch = { x: 190, y: 400, scaleFactor: 2, gestureSourceType: 'mouse' } as const;
  await trackpad.send('Input.synthesizePinchGesture', pinch);
  expect((await trackpad.send('Page.getLayoutMetrics')).cssVisualViewport.scale).toBe(1);
  await page.getByRole('button', { name: 'Get directions' }).click();
  await context.route('https://www.google.com/**', (route) => route.fulfill({ body: 'A map' }));
  const opened = context.waitForEvent('page');
  await page.getByRole('button', { name: 'Google Maps' }).click();
  expect((await opened).url()).toContain('destination=22.');
});

test('a product that is out of stock is found in another store, which is then used for pick-up', async ({ page }) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await page.goto('/delivery');
  await page.getByRole('tab', { name: 'Click & collect' }).click();
  await page.getByRole('radio', { name: /^Larchmart Quay Street/ }).click();
  await button('Confirm').click();
  await expect(page).toHaveURL(/\/$/);

  await page.goto('/product/101800');
  await button('Check other stores').last().click();
  await expect(button(/^Larchmart Highledge/)).toBeVisible();
  await expect(button(/^Larchmart Quay Street/)).toBeHidden();
  await page.getByRole('checkbox', { name: 'In stock' }).click();
  await expect(button(/^Larchmart Quay Street/)).toBeVisible();

  await button(/^Larchmart Highledge/).click();
  await button('Confirm').click();
  await expect(page.getByRole('heading', { name: 'Larchmart Highledge' })).toBeVisible();
  await button('Go back').last().click();
  await expect(button(/^Larchmart Highledge/)).toBeVisible();
  await button('Go back').last().click();
  await expect(page.getByText('Click & collect : Larchmart Highledge')).toBeVisible();
  await expect(button('Add to cart').last()).toBeVisible();
});

test('a shopper with home delivery sees which stores have a product, and the cart does not change', async ({
  page,
}) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await page.goto('/product/101800');
  await page.getByRole('tab', { name: 'Details' }).click();
  await page.getByRole('link', { name: 'Find it in a store' }).click();
  const store = button(/^Larchmart Highledge/);
  await expect(store).toContainText('In stock');
  await store.click();
  await expect(page.getByRole('heading', { name: 'Larchmart Highledge' })).toBeVisible();
  await button('Go back').last().click();
  await button('Go back').last().click();
  await expect(page.getByText('Home delivery : Eastern')).toBeVisible();
});

test('the nearest stores come first if the shopper shares their position, which is optional', async ({
  page,
  context,
}) => {
  const locate = page.getByRole('button', { name: 'Show my location' });
  const first = page.getByTestId('btnStore').first();
  await page.goto('/stores');
  await expect(first).toContainText('Larchmart Quay Street');
  await page.getByRole('button', { name: 'Show the map' }).click();
  await locate.click();
  await expect(page.getByText('We do not know your location.')).toBeVisible();

  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 22.3814, longitude: 114.1889 });
  await page.reload();
  await expect(first).toContainText('Larchmart Kestrel Court');
  await expect(first).toContainText('0.0 km');

  // A marker opens its store, and the map moves there.
  await page.getByRole('button', { name: 'Show the map' }).click();
  const marker = page.getByRole('button', { name: /^Sha Tin, Tamarisk Road/ }).first();
  const before = await marker.boundingBox();
  await marker.click();
  await expect(page.getByRole('heading', { name: 'Sha Tin, Tamarisk Road' })).toBeVisible();
  expect(await marker.boundingBox()).not.toEqual(before);
});

test('a retry loads the stores and their filters', async ({ page }) => {
  await failRequests(page, 'status=500&path=/stores/');
  await page.goto('/stores');
  const again = page.getByRole('button', { name: /Try again/ });
  await expect(again).toBeVisible();
  await expect(page.getByRole('button', { name: 'Area' })).toBeDisabled();
  await failRequests(page, '');
  await again.click();
  await expect(page.getByTestId('btnStore').first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Area' })).toBeEnabled();
  await page.getByRole('button', { name: 'Filter' }).click();
  await expect(page.getByRole('checkbox', { name: 'Parking' })).toBeVisible();
});
