import type { Page } from '@playwright/test';
import { expect, failRequests, logIn, placeOrder, setSandbox, test } from './test';

/** Expensive enough for all bank offers. */
const STEAK = '/product/201800';

async function checkOut(page: Page) {
  await page.goto(STEAK);
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page.getByRole('button', { name: /^Your cart, / }).click();
  await page.getByRole('button', { name: 'Checkout' }).click();
  await expect(page.getByRole('radio').first()).toBeVisible();
}
const total = (page: Page) => page.getByRole('button', { name: /^Total \$/ });
const amount = async (page: Page) => Number(/\$([\d.]+)/.exec((await total(page).textContent()) ?? '')?.[1]);
const costs = (page: Page, dollars: number) => expect(total(page)).toContainText(`$${dollars.toFixed(2)}`);

const thanks = (page: Page) => expect(page.getByText('Thank you for your order')).toBeVisible();
const done = (page: Page) => page.getByRole('button', { name: 'Done' }).click();

test('a code, a voucher, points and a wallet pay one order together', async ({ page }) => {
  await logIn(page);
  await checkOut(page);
  const price = await amount(page);
  await page.getByRole('radio', { name: 'PayMe' }).click();

  await page.getByRole('button', { name: /^Codes and coupons/ }).click();
  const code = page.getByRole('textbox', { name: 'Enter a code' });
  await code.fill('HARVEST50');
  await page.getByRole('button', { name: 'Check', exact: true }).click();
  await expect(page.getByText('To use this code, add more of the products that it is for.')).toBeVisible();
  await code.fill('larch10');
  await code.press('Enter');
  await expect(page.getByRole('radio', { name: /^LARCH10/ })).toBeChecked();
  await done(page);
  await costs(page, price - 10);

  await page.getByRole('button', { name: /^E-voucher/ }).click();
  await page.getByRole('checkbox', { name: /25/ }).click();
  await done(page);
  await costs(page, price - 35);

  await page.getByRole('button', { name: 'Pay with points' }).click();
  await page.getByRole('textbox', { name: 'Whole dollars' }).fill('3');
  await page.getByRole('button', { name: 'OK' }).click();
  await costs(page, price - 38);

  const wallet = await placeOrder(page);
  await expect(wallet.getByText(`HK$${(price - 38).toFixed(2)}`)).toBeVisible();
  await wallet.getByRole('button', { name: 'Pay', exact: true }).click();
  await wallet.getByRole('link', { name: 'Back to the shop' }).click();
  await thanks(page);
  await expect(page.getByText(`$${(price - 38).toFixed(2)} · PayMe`)).toBeVisible();
  await page.getByRole('button', { name: 'Continue shopping' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
});

test('coupons that failed to load at first can still be used', async ({ page }) => {
  await setSandbox(page, 'config', 'ENABLE_ECOUPON_IN_PROMOTION=false');
  await failRequests(page, 'status=500&path=/couponsVouchers');
  await logIn(page);
  await checkOut(page);
  const price = await amount(page);
  await page.getByRole('button', { name: 'Coupons and e-vouchers' }).click();
  const again = page.getByRole('button', { name: 'Could not load. Try again' });
  await expect(again).toBeVisible();
  await failRequests(page, '');
  await again.click();
  await page.getByRole('checkbox', { name: 'E-voucher, $25' }).click();
  await page.getByRole('button', { name: 'Use', exact: true }).click();
  await costs(page, price - 25);
});

test('a shop without automatic codes: a typed code and a coupon page reduce the price of an order', async ({
  page,
}) => {
  await setSandbox(page, 'config', 'ENABLE_ECOUPON_IN_PROMOTION=false&ENABLE_AUTO_PROMOTION_CODE=false');
  await logIn(page);
  await checkOut(page);
  const price = await amount(page);
  await page.getByRole('button', { name: 'Promotion code' }).click();
  await page.getByRole('textbox', { name: 'Enter a code' }).fill('LARCH10');
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await costs(page, price - 10);
  await page.getByRole('button', { name: 'Coupons and e-vouchers' }).click();
  await page.getByRole('checkbox', { name: 'E-voucher, $25' }).click();
  await page.getByRole('button', { name: 'Use', exact: true }).click();
  await costs(page, price - 35);

  const bank = await placeOrder(page);
  await expect(bank.getByText(`HK$${(price - 35).toFixed(2)}`)).toBeVisible();
  await bank.getByRole('button', { name: 'Pay', exact: true }).click();
  await thanks(page);
});

test('a member uses a bank offer with a new card, which is saved for the next order', async ({ page }) => {
  await logIn(page);
  await checkOut(page);
  const price = await amount(page);
  await page.getByRole('radio', { name: /^Peak Bank/ }).click();
  await page.getByRole('button', { name: 'Change', exact: true }).click();
  await costs(page, price - 12);
  const digits = page.getByRole('textbox', { name: /digits/ });
  // Each at once, because the loading indicator takes the focus away while the payment method is being set.
  await digits.first().fill('5200');
  await digits.last().fill('00');

  const bank = await placeOrder(page);
  // Banks need their cookies, which a page without an origin can't use.
  expect(await bank.locator('body').evaluate(() => window.origin)).not.toBe('null');
  await bank.getByRole('combobox').fill('5200 0000 0000 0007');
  await bank.getByRole('button', { name: 'Pay', exact: true }).click();
  await thanks(page);

  await checkOut(page);
  const savedCard = page.getByRole('radio', { name: /^5200 00.* 0007$/ });
  await savedCard.click();
  await (await placeOrder(page)).getByRole('button', { name: 'Pay', exact: true }).click();
  await thanks(page);

  // The next order takes over the card, and a reload keeps it.
  await page.evaluate(() =>
    (globalThis as unknown as { openLink(link: string): void }).openLink('lmtuat://zuvar/PDP/201800'),
  );
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page
    .getByRole('button', { name: /^Your cart, / })
    .last()
    .click();
  await page.getByRole('button', { name: 'Checkout' }).click();
  await expect(savedCard).toBeChecked();
  await page.reload();
  await expect(savedCard).toBeChecked();
});

test('a reload of the checkout keeps the chosen card, and the choice not to save it', async ({ page }) => {
  await logIn(page);
  await checkOut(page);
  const newCard = page.getByRole('radio', { name: 'Visa / Mastercard' });
  await expect(page.getByRole('radio', { name: /Default$/ })).toBeChecked();
  await newCard.click();
  await expect(page.getByTestId('btnPlaceOrder')).toHaveText('Place order');
  const saveCard = page.getByRole('checkbox', { name: 'Keep this card for next time' });
  await saveCard.click();
  await expect(saveCard).not.toBeChecked();
  await page.reload();
  await expect(newCard).toBeChecked();
  await expect(page.getByTestId('btnPlaceOrder')).toHaveText('Place order');
  await expect(saveCard).not.toBeChecked();

  await page.goto('/orders/ZUVAR90012345/add');
  await page.getByRole('button', { name: /^Add to cart.*Bananas/ }).click();
  await page.getByRole('button', { name: 'Checkout' }).click();
  await expect(page.getByRole('radio', { name: /Default$/ })).toBeChecked();
  await newCard.click();
  await expect(page.getByTestId('btnPlaceOrder')).toHaveText('Place order');
  await page.reload();
  // Until the saved cards have loaded, the new card is always selected.
  await expect(page.getByTestId('btnPlaceOrder')).toHaveText('Place order');
  await expect(newCard).toBeChecked();
});

test('an order that the bank has not confirmed is recognised as paid when the shopper goes back, and arrives on time', async ({
  page,
}) => {
  await logIn(page);
  await checkOut(page);
  const bank = await placeOrder(page);
  await bank.getByRole('button', { name: 'Pay, but never return' }).click();
  await expect(bank.getByText('Paid.')).toBeVisible();
  // The app may detect the payment before the click.
  const back = page.getByTestId('btnBack').last();
  await back.or(page.getByText('Thank you for your order')).last().click();
  await thanks(page);
  await page.getByRole('button', { name: 'See my order' }).click();
  await expect(page.getByText('We are getting your order ready.')).toBeVisible();

  const later = new Date(Date.now() + 4 * 86_400_000).toISOString().slice(0, 16);
  await setSandbox(page, 'time', later);
  await page.reload();
  await expect(page.getByRole('button', { name: 'Rate products (1)' })).toBeVisible();
});

test('a payment that is sent without a connection can be started again', async ({ page, context }) => {
  await logIn(page);
  await checkOut(page);
  const pay = (await placeOrder(page)).getByRole('button', { name: 'Pay', exact: true });
  await expect(pay).toBeVisible();
  await context.setOffline(true);
  await pay.click();
  const again = page.getByRole('button', { name: 'Could not load. Try again' });
  await expect(again).toBeVisible();
  await context.setOffline(false);
  await again.click();
  await pay.click();
  await thanks(page);
});

test('one press on Back leads from the thank-you page past the bank and the checkout', async ({ page }) => {
  await logIn(page);
  for (const isReloaded of [false, true]) {
    await checkOut(page);
    await (await placeOrder(page)).getByRole('button', { name: 'Pay', exact: true }).click();
    await thanks(page);
    await expect(page.locator('iframe')).toHaveCount(0);
    if (isReloaded) {
      await page.reload();
      await expect(page.getByRole('heading', { name: /^Order \d+$/ })).toBeVisible();
    }
    await page.goBack();
    await expect(page).toHaveURL(/\/cart$/);
  }
});

test('one press on Back leaves the checkout, even after a cancelled payment', async ({ page }) => {
  await logIn(page);
  await checkOut(page);
  await (await placeOrder(page)).getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('button', { name: 'OK' })).toHaveCount(0);
  await page.goBack();
  await expect(page).toHaveURL(/\/cart$/);
});

test('a payment that never returned to the app is recognised, and not taken again', async ({ page }) => {
  await logIn(page);
  await checkOut(page);
  const bank = await placeOrder(page);
  // Blocks the app's requests, so that it cannot detect the payment before the reload.
  await page.route('**', (route) => (route.request().frame() === page.mainFrame() ? route.abort() : route.continue()));
  await bank.getByRole('button', { name: 'Pay, but never return' }).click();
  await expect(bank.getByText('Paid.')).toBeVisible();
  await page.unrouteAll();
  await page.reload();
  await thanks(page);
  await page.goto('/cart');
  await expect(page.getByText('Your cart is empty')).toBeVisible();
});
