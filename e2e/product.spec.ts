import type { Page } from '@playwright/test';
import { submitLoginForm, expect, failRequests, placeOrder, setSandbox, test } from './test';

const price = (page: Page) =>
  page.getByTestId('txtPdpProductFullView').filter({ visible: true }).getByTestId('txtMoneyPrice').first();
const heading = (page: Page) => page.getByTestId('txtPdpProductFullName').filter({ visible: true });

test('a shopper looks at a product and adds it to the cart', async ({ page }) => {
  // Stops the images from changing automatically.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/product/102001');
  await expect(heading(page)).toHaveText('Orchardine Lemons 6 pcs');
  await expect(price(page)).toHaveText('$22.90');
  await expect(page.getByRole('button', { name: 'Write a review' })).toBeVisible();

  const pictures = page.getByTestId('viewProductImage');
  const box = (await pictures.boundingBox())!;
  await expect(pictures).toContainText('1/2');
  await page.mouse.move(box.x + 370, box.y + 200);
  await page.mouse.down();
  await page.mouse.move(box.x + 20, box.y + 205, { steps: 8 });
  // A swipe counts even if the finger pauses before it is lifted.
  await page.waitForTimeout(200);
  await page.mouse.up();
  await expect(pictures).toContainText('2/2');
  await expect(page).toHaveURL(/\/product\/102001$/);

  await page.getByRole('button', { name: 'One more' }).first().click();
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await expect(page.getByRole('button', { name: 'Your cart, 2' })).toBeVisible();
  await expect(page.getByText('Added to your cart')).toBeVisible();
});

test('a product page works without a section that fails to load', async ({ page }) => {
  await page.route(/DetailReview.*\.js/, (route) => route.abort());
  await page.goto('/product/102001');
  const failed = page.getByRole('alert').filter({ hasText: 'This part could not be shown.' });
  await expect(failed).toBeVisible();
  await expect(page.getByText('About this product')).toBeVisible();
  await expect(price(page)).toHaveText('$22.90');
  await page.unroute(/DetailReview.*\.js/);
  await failed.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('button', { name: 'Write a review' })).toBeVisible();
});

test('a product page works even if one of its answers is malformed', async ({ page }) => {
  await page.route(/102001\/multiBuy/, async (route) => {
    const response = await route.fetch();
    const json = { zuduMultiBuyDatas: [{ quantity: 2, avgDiscountedPrice: { formattedValue: {} } }] };
    await route.fulfill({ response, json });
  });
  await page.goto('/product/102001');
  await expect(page.getByRole('alert').filter({ hasText: 'This part could not be shown.' })).toBeVisible();
  await expect(price(page)).toHaveText('$22.90');
  await expect(page.getByRole('button', { name: 'Write a review' })).toBeVisible();
});

test('each page shows its own product despite fast switching, and keeps its scroll position', async ({ page }) => {
  await page.goto('/product/102001');
  await page.route(/products\/103600/, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 600));
    await route.continue().catch(() => {});
  });
  const peaches = page.getByRole('link', { name: /White Peaches/ });
  // Sections further down are rendered only when the shopper scrolls near them.
  await expect(heading(page)).toContainText('Lemons');
  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 700);
    await expect(peaches).toBeVisible({ timeout: 300 });
  }).toPass();
  await peaches.scrollIntoViewIfNeeded();
  const place = (await peaches.boundingBox())!.y;
  await peaches.click();
  // The data of the product card is shown at once.
  await expect(heading(page)).toContainText('White Peaches');
  await page.goBack();
  await expect(heading(page)).toContainText('Lemons');
  expect((await peaches.boundingBox())!.y).toBeCloseTo(place, 0);
  await page.getByRole('link', { name: /Raspberries/ }).click();
  await expect(price(page)).toHaveText('$27.90');
  await page.waitForTimeout(700);
  await expect(heading(page)).toContainText('Raspberries');
  await expect(price(page)).toHaveText('$27.90');
});

test('products are added together, and a member reviews one of them', async ({ page }) => {
  await page.goto('/product/102301');
  await page.getByRole('tab', { name: 'Bought together' }).click();
  await page.getByRole('checkbox', { name: /Strawberries/ }).click();
  await page.getByRole('checkbox', { name: /Strawberries/ }).click();
  await page.getByTestId('btnProductdetailDetailfrequentlyboughttogetherPressable2').click();
  await expect(page.getByRole('button', { name: 'Your cart, 2' })).toBeVisible();

  await page.getByRole('tab', { name: 'Reviews' }).click();
  await page.getByRole('button', { name: 'See all (16)' }).click();
  await page.getByRole('button', { name: 'Write a review' }).last().click();
  await submitLoginForm(page);

  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('Please write a little more.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('textbox').fill('None were bruised.');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('17 reviews')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('None were bruised.').filter({ visible: true })).toBeVisible();
});

test('products bought together are added once a guest has chosen a pick-up store', async ({ page }) => {
  await setSandbox(page, 'cart', 'undecided');
  await page.goto('/product/102301');
  await page.getByRole('tab', { name: 'Bought together' }).click();
  await page.getByTestId('btnProductdetailDetailfrequentlyboughttogetherPressable2').click();
  await page.getByRole('tab', { name: 'Click & collect' }).click();
  await page.getByRole('textbox', { name: 'Store, street or district' }).fill('quay street');
  await page.getByRole('radio', { name: /^Larchmart Quay Street/ }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByRole('button', { name: 'Your cart, 2' })).toBeVisible();
});

test('a guest who logs in to write a review continues there, and then returns to the product', async ({ page }) => {
  await page.goto('/product/102300');
  await page.getByRole('button', { name: 'Write a review' }).click();
  await submitLoginForm(page);
  await expect(page.getByRole('button', { name: 'Send' })).toBeVisible();
  await page.getByRole('button', { name: 'Go back' }).last().click();
  await expect(heading(page)).toContainText('Strawberries');
  await expect(page).toHaveURL(/\/product\/102300$/);
});

test('a short window shows the name and price at once, and one row of tabs at a time', async ({ page }) => {
  await page.setViewportSize({ width: 717, height: 512 });
  await page.goto('/product/102001');
  await expect(heading(page)).toBeInViewport({ ratio: 1 });
  await expect(price(page)).toBeInViewport({ ratio: 1 });

  await page.setViewportSize({ width: 390, height: 600 });
  const rows = () =>
    page.getByRole('tablist').evaluateAll(
      (all) =>
        all.filter((row) => {
          const { top, bottom } = row.getBoundingClientRect();
          return row.checkVisibility({ opacityProperty: true }) && bottom > 0 && top < window.innerHeight;
        }).length,
    );
  await page.mouse.move(200, 300);
  for (let step = 0; step < 8; step++) {
    await page.mouse.wheel(0, 120);
    await expect.poll(rows).toBe(1);
  }
});

test('each offer on a product page adds its products to the cart, but only once', async ({ page }) => {
  await page.goto('/product/102300');
  const cart = (pieces: number) => page.getByRole('button', { name: `Your cart, ${pieces}` });
  const together = page.getByRole('button', { name: /^Add .+ to cart$/ });
  await together.dblclick();
  await expect(cart(1)).toBeVisible();
  await page.getByRole('link', { name: /^See all \(\d+\)$/ }).click();
  await expect(page.getByRole('heading', { name: /^Cheaper together/ }).last()).toBeVisible();
  await page.goBack();

  await page.goto('/product/102301');
  await expect(page.getByRole('heading', { name: 'Comes with a free gift' })).toBeVisible();
  const redeemed = page.getByTestId('btnProductdetailDetailredemptionitemlistTouchableOpacity1').first();
  await redeemed.scrollIntoViewIfNeeded();
  await page.getByRole('button', { name: 'Add to cart' }).first().click();
  await expect(cart(2)).toBeVisible();
  await page.getByRole('link', { name: 'More about the delivery options' }).click();
  await expect(page.getByRole('heading', { name: 'Home delivery' })).toBeVisible();
});

test('three pieces at a bulk price are ordered from the older layout of the product page', async ({ page }) => {
  await setSandbox(page, 'config', 'IS_ENABLE_PRICE_PROMOTION_REVAMP_DISPLAY=false');
  await page.goto('/product/101701');
  await page.getByRole('button', { name: /^Buy 3 pcs, save \$18.80/ }).dblclick();
  await page.getByRole('button', { name: 'Your cart, 3' }).click();
  await submitLoginForm(page);
  await expect(page.getByText('$100.90').first()).toBeVisible();
  await page.getByRole('button', { name: 'Checkout' }).click();
  await (await placeOrder(page)).getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(page.getByText('Thank you for your order')).toBeVisible();
});

test('a tap beside the stars of a free gift opens the gift', async ({ page }) => {
  await page.goto('/product/102301');
  const gift = page.getByTestId('viewFreeGift').getByRole('link', { name: 'Orchardine Blueberries' });
  await gift.click({ position: { x: 320, y: 58 } });
  await expect(page).toHaveURL(/102400$/);
});

test('the retry button for ratings is not covered by the tabs', async ({ page }) => {
  await page.goto('/ratings');
  await failRequests(page, 'status=500&path=/reviews');
  await submitLoginForm(page);
  const again = page.getByRole('button', { name: 'Could not load' });
  await expect(again).toBeVisible();
  const [tab, button] = [await page.getByRole('tab', { name: /^To rate/ }).boundingBox(), await again.boundingBox()];
  expect(button!.y).toBeGreaterThan(tab!.y + tab!.height);
});

test('a member rates what they have bought', async ({ page }) => {
  await page.goto('/ratings');
  await submitLoginForm(page);
  await page.getByRole('radio', { name: '4 stars' }).first().click();
  const send = page.getByRole('button', { name: 'Send' });
  const more = page.getByRole('textbox', { name: 'Would you like to say more?' });
  await more.fill('J');
  await send.click();
  await page.getByRole('button', { name: 'OK' }).click();
  await more.fill('Just as I remember it.');
  await send.click();
  await expect(page.getByText('Thank you for your review!')).toBeVisible();
  await page.getByRole('tab', { name: /^Rated/ }).click();
  await expect(page.getByText('Just as I remember it.')).toBeVisible();
});
