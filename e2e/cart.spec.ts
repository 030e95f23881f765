import type { Page } from '@playwright/test';
import { products } from '../sandbox/product/catalogue';
import { submitLoginForm, expect, failRequests, logIn, placeOrder, scrollDown, setSandbox, test } from './test';

async function openCart(page: Page, member: string) {
  await page.goto('/cart');
  await submitLoginForm(page, member);
}

test('a member opens the cart, changes it, shares it and empties it', async ({ page }) => {
  // Replaces the share sheet of the device, which a test cannot read.
  await page.addInitScript(() =>
    Object.assign(navigator, { share: async ({ text = '' }: ShareData) => void (document.title = text) }),
  );
  await openCart(page, 'chan.siu.man');
  await expect(page.getByText('Your cart is empty')).toBeVisible();
  await page.getByRole('button', { name: 'Shop now' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

  await page.goto('/search/lemons');
  await page.getByRole('button', { name: /^Add to cart, .*Lemons 6 pcs/ }).click();
  await page.getByRole('button', { name: 'Your cart, 1' }).click();
  const total = page.getByTestId('txtCartTotal');
  await expect(page.getByRole('link', { name: 'Lemons' })).toBeVisible();
  await expect(total).toHaveText('$82.90');
  const quantity = page.getByRole('textbox', { name: /^Quantity, .*Lemons/ });
  await quantity.fill('2');
  await quantity.press('Enter');
  await expect(page.getByText('Quantity changed')).toBeVisible();
  // Two cost less than twice the price of one; the delivery fee stays the same.
  await expect(total).toHaveText('$99.90');

  await page.getByRole('button', { name: 'Share this cart' }).click();
  await expect(page).toHaveTitle(/\/shareList\/getShareList\/[\w-]+$/);

  // Swiping left reveals the line's actions.
  const line = await page.getByRole('link', { name: /Lemons/ }).boundingBox();
  await page.mouse.move((line?.x ?? 0) + 180, (line?.y ?? 0) + 8);
  await page.mouse.down();
  await page.mouse.move((line?.x ?? 0) + 40, (line?.y ?? 0) + 8, { steps: 8 });
  await page.mouse.up();
  const remove = page.getByRole('button', { name: /^Remove, .*Lemons/ });
  await expect(remove).toBeInViewport({ ratio: 1 });
  const removed = page.waitForResponse('**/entries/batch');
  await remove.click();
  await expect(page.getByText('Your cart is empty')).toBeVisible();
  // The cart doesn't wait for the server before it hides the line.
  await removed;
  await page.reload();
  await expect(page.getByText('Your cart is empty')).toBeVisible();
});

test('in a browser on Android, a typed quantity counts once the back key has closed the keyboard', async ({ page }) => {
  await page.addInitScript(() => {
    const area = visualViewport;
    addEventListener('keyboard', () => {
      for (const height of [400, 844]) {
        Object.defineProperty(area, 'height', { value: height, configurable: true });
        area?.dispatchEvent(new Event('resize'));
      }
    });
  });
  await logIn(page);
  await page.goto('/search/lemons');
  await page.getByRole('button', { name: /^Add to cart, .*Lemons 6 pcs/ }).click();
  await page.getByRole('button', { name: 'Your cart, 1' }).click();
  const quantity = page.getByRole('textbox', { name: /^Quantity, .*Lemons/ });
  await quantity.fill('5');
  await page.evaluate(() => dispatchEvent(new Event('keyboard')));
  await expect(page.getByTestId('txtCartTotal')).toHaveText('$156.80');
  // The next tap selects the number, so that another one replaces it.
  await expect(quantity).not.toBeFocused();
});

test('a quantity that is being typed in a long cart is saved, however far the shopper scrolls', async ({ page }) => {
  const cartRequest = page.waitForRequest(/\/users\/current\/carts\/\d+/);
  await logIn(page);
  const request = await cartRequest;
  const [cart] = /.*\/carts\/\d+/.exec(request.url()) ?? [];
  const available = products.filter(({ stock, refusal }) => stock && !refusal).slice(0, 40);
  await page.request.post(`${cart}/entries/batch`, {
    headers: { authorization: (await request.allHeaders()).authorization ?? '' },
    data: { orderEntries: available.map(({ code }) => ({ product: { code }, quantity: 1 })) },
  });
  await page.reload();
  await page
    .getByRole('textbox', { name: /^Quantity/ })
    .nth(11)
    .fill('2');
  await scrollDown(page, 5000);
  // Once the list has rendered its last line, it has removed those that are far above.
  await expect(page.getByText(available[0]?.name.EN ?? '').last()).toBeVisible();
  await page.getByTestId('txtCartTotal').click();
  await expect(page.getByText('Quantity changed')).toBeVisible();
});

test('a sold-out line can be replaced by another product', async ({ page }) => {
  await openCart(page, 'lee.ka.ho');
  const offer = page.getByRole('button', { name: 'Similar products' });
  const sheet = page.getByRole('heading', { name: 'Similar products' });
  await offer.press('Enter');
  await expect(sheet).toBeVisible();
  await expect(page.getByRole('button', { name: 'Close' })).toBeFocused();
  await expect(offer).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(offer).toBeFocused();
  await offer.click();
  await expect(sheet).toBeVisible();
  await page.getByRole('link', { name: /Soy/ }).first().click();
  const product = page.getByTestId('txtPdpProductFullName').filter({ visible: true });
  await expect(product).toContainText('Soy');
  // The sheet no longer covers it.
  await product.click({ trial: true });
});

test('a member adds a suggested product to get closer to free delivery', async ({ page }) => {
  await openCart(page, 'lee.ka.ho');
  const missing = page.getByText(/more for free delivery/);
  const before = await missing.textContent();
  await page.getByRole('button', { name: 'Add more' }).click();
  const chips = page.getByTestId('btnCartlistAddonoffersTouchableOpacity1').filter({ hasText: 'Sweet Potato Chips' });
  await chips.getByRole('button', { name: 'Add to cart' }).click();
  await expect(page.getByText('Added to your cart')).toBeVisible();
  await page.getByRole('button', { name: 'Go back' }).last().click();
  await expect(page.getByRole('link', { name: /Sweet Potato Chips/ })).toBeVisible();
  await expect(missing).not.toHaveText(before ?? '');
});

test('a member can go to the checkout once the sold-out product is removed', async ({ page }) => {
  await openCart(page, 'tse.mei.ling');
  const checkout = page.getByRole('button', { name: 'Checkout' });
  const total = page.getByTestId('txtCartTotal');
  await expect(total).toHaveText('$573.40');
  await checkout.click();
  await expect(page.getByText('This product has just sold out.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();

  const soldOut = page.getByRole('link', { name: /Oat Drink.*, Sold out/ });
  await expect(soldOut).toBeVisible();
  await page.getByRole('button', { name: /^Remove, .*Oat Drink/ }).press('Enter');
  await expect(soldOut).toBeHidden();
  await expect(page.getByRole('link', { name: /Lemons/ })).toBeFocused();
  await expect(total).toHaveText('$573.40');
  await checkout.click();
  await expect(page.getByTestId('btnPlaceOrder')).toBeVisible();
  await page.goBack();
  await expect(checkout).toBeEnabled();
});

test('a member moves a product from the cart to a new list', async ({ page }) => {
  await openCart(page, 'tse.mei.ling');
  const lemons = page.getByRole('link', { name: /Lemons/ });
  await expect(lemons).toBeVisible();
  await page.getByRole('button', { name: /^Move to a list, .*Lemons/ }).click();
  await page.getByRole('button', { name: 'New list' }).click();
  await page.getByRole('textbox', { name: 'Name of the list' }).fill('Marmalade');
  await page.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByText('Moved to your list')).toBeVisible();
  await expect(lemons).toBeHidden();
});

test('several changes to the cart can be undone until they are saved', async ({ page }) => {
  const value = encodeURIComponent('ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT=false');
  await setSandbox(page, 'config', value);
  await openCart(page, 'tse.mei.ling');
  const total = page.getByTestId('txtCartTotal').filter({ visible: true });
  const before = (await total.textContent()) ?? '';
  await page.getByRole('button', { name: 'One more' }).first().click();
  await expect(page.getByText('Change your cart')).toBeVisible();
  const remove = (name: RegExp) => page.getByRole('button', { name }).filter({ visible: true }).click();
  await remove(/^Remove, .*Hamper/);
  await remove(/^Remove, .*E-voucher/);
  await page
    .getByRole('button', { name: /^1 removed/ })
    .first()
    .click();
  await expect(page.getByText(/removed/)).toBeHidden();
  await remove(/^Remove, .*E-voucher/);
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Stay' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('Your cart is up to date')).toBeVisible();
  await expect(page.getByRole('link', { name: /Hamper/ })).toBeVisible();
  await expect(page.getByRole('link', { name: /E-voucher/ })).toBeHidden();
  await expect(total).not.toHaveText(before);
});

test('quantities changed with either stepper of the cart are the ones that are ordered', async ({ page }) => {
  await setSandbox(page, 'config', encodeURIComponent('ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT=false'));
  await logIn(page);
  await page.goto('/product/102001');
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page.getByRole('button', { name: 'Your cart, 1' }).click();
  const more = page.getByRole('button', { name: /^One more, .*Lemons/ });
  await more.first().click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByTestId('txtCartTotal')).toHaveText('$99.90');
  // The line's actions include a stepper, too. The checkout doesn't wait for further taps on it.
  await expect(more).toHaveCount(2);
  await more.last().press('Enter');
  await page.getByRole('button', { name: 'Checkout' }).click();

  const bank = await placeOrder(page);
  await expect(bank.getByText('HK$122.80')).toBeVisible();
  await bank.getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(page.getByText('Thank you for your order')).toBeVisible();
});

test('the keyboard stays on a cart line whose quantity takes long to save', async ({ page }) => {
  await openCart(page, 'tse.mei.ling');
  const quantities = page.getByRole('button', { name: /^Choose a quantity, .*Lemons/ });
  await quantities.press('Enter');
  await failRequests(page, 'delay=1000');
  const five = page.getByRole('radio', { name: '5', exact: true });
  // Waits until the sheet has slid into place. Before that, it closes at once.
  await five.click({ trial: true });
  await five.press('Enter');
  await expect(page.getByText('Quantity changed')).toBeVisible();
  await expect(quantities).toBeFocused();
});

test('editing several lines starts at the current scroll position', async ({ page }) => {
  await openCart(page, 'tse.mei.ling');
  const quantity = page.getByRole('textbox', { name: /^Quantity, .*Lemons/ });
  await quantity.fill('20');
  await quantity.press('Enter');
  await expect(page.getByText('Quantity changed')).toBeVisible();
  await page.getByRole('button', { name: /^Choose a quantity, .*Lemons/ }).click();
  await expect(page.getByRole('radio', { name: '20' })).toBeInViewport();

  const value = encodeURIComponent('ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT=false');
  await setSandbox(page, 'config', value);
  await page.reload();
  const more = page.getByRole('button', { name: /^One more, .*Shopping E-voucher/ }).first();
  await more.scrollIntoViewIfNeeded();
  // The bar at the top appears once the page knows its scroll position.
  await expect(page.getByTestId('viewDelveryMode')).toHaveCount(2);
  await more.click();
  await expect(page.getByText('Change your cart')).toBeVisible();
  await expect(page.getByRole('button', { name: /^Remove, .*E-voucher/ }).filter({ visible: true })).toBeInViewport();
});

test('going back from the cart returns to the previous page, even after a reload', async ({ page }) => {
  await openCart(page, 'tse.mei.ling');
  await expect(page.getByTestId('txtCartTotal')).toBeVisible();
  await page.goto('/category');
  await page.goto('/product/102001');
  for (const isReloaded of [false, true]) {
    await page.getByRole('button', { name: /^Your cart, / }).click();
    await expect(page.getByTestId('txtCartTotal')).toBeVisible();
    if (isReloaded) await page.reload();
    await expect(page.getByTestId('txtCartTotal')).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL(/\/product\/102001$/);
    await expect(page.getByTestId('txtPdpProductFullName')).toContainText('Lemons');
  }
});

test('a shopper who leaves a slow checkout can continue shopping at once', async ({ page }) => {
  await openCart(page, 'tse.mei.ling');
  await expect(page.getByTestId('txtCartTotal')).toBeVisible();
  await page.goto('/product/102001');
  const icon = page.getByRole('button', { name: /^Your cart, / });
  await icon.click();
  await failRequests(page, 'delay=60000&path=/validate');
  await page.getByTestId('btnCheckOut').click();
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/\/product\/102001$/);
  const before = (await icon.getAttribute('aria-label')) ?? '';
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await expect(icon).not.toHaveAccessibleName(before);
});

test('one tap corrects a cart with sold-out goods', async ({ page }) => {
  await openCart(page, 'lee.ka.ho');
  await expect(page.getByText('Sold out (1)')).toBeVisible();
  const total = page.getByTestId('txtCartTotal');
  const before = (await total.textContent()) ?? '';
  await page.getByRole('button', { name: 'Adjust my cart' }).click();
  await expect(page.getByText('Sold out (1)')).toBeHidden();
  await expect(page.getByRole('textbox', { name: /Hi-Calcium/ })).toHaveValue('3');
  await expect(page.getByRole('link', { name: /Oat Drink/ })).toBeHidden();
  await expect(total).not.toHaveText(before);
});

test('a swipe switches to past purchases and back, but not on a line of the cart', async ({ page, context }) => {
  await openCart(page, 'tse.mei.ling');
  const touch = await context.newCDPSession(page);
  const swipe = async (y: number, from: number, to: number) => {
    const step = Math.sign(to - from) * 20;
    for (let x = from; x !== to; x += step)
      await touch.send('Input.dispatchTouchEvent', {
        type: x === from ? 'touchStart' : 'touchMove',
        touchPoints: [{ x, y }],
      });
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  };
  const [cart, bought] = [/^Cart/, 'Buy it again'].map((name) => page.getByRole('tab', { name }));
  const line = page.getByTestId('btnCartProduct').first();
  await line.scrollIntoViewIfNeeded();
  // A screen ignores touches while it is opening.
  await expect(async () => {
    await swipe(((await line.boundingBox())?.y ?? 0) + 40, 300, 100);
    await expect(page.getByRole('button', { name: /^Remove/ }).first()).toBeInViewport({ timeout: 1000 });
  }).toPass();
  await expect(cart!).toHaveAttribute('aria-selected', 'true');

  const title = page.getByTestId('viewDelveryMode');
  await title.first().scrollIntoViewIfNeeded();
  // At the top of the list, the sticky title is removed, and with it a touch that has begun on it.
  await expect(title).toHaveCount(1);
  await swipe(((await title.boundingBox())?.y ?? 0) + 10, 300, 100);
  await expect(bought!).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByText('100 products')).toBeVisible();
  await swipe(500, 100, 300);
  await expect(cart!).toHaveAttribute('aria-selected', 'true');
});

test('a tap on the cart icon works even if a product is added during the tap', async ({ page }) => {
  await logIn(page);
  await failRequests(page, 'delay=1500&path=/entries');
  await page.goto('/product/201800');
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page.getByRole('button', { name: /^Your cart/ }).hover();
  await page.mouse.down();
  await page.waitForResponse(/\/mini/);
  await page.waitForTimeout(300);
  await page.mouse.up();
  await expect(page).toHaveURL(/\/cart$/);
});
