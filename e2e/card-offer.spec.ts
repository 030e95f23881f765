import type { Page } from '@playwright/test';
import { bankPage, submitLoginForm, expect, failRequests, test, webShopFor } from './test';

const CARD = '4111 1111 1111 1111';

async function checkOut(page: Page) {
  await page.goto('/cart');
  await submitLoginForm(page);
  await expect(page.getByText('Your cart is empty')).toBeVisible();
  await page.goto('/product/201800');
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page.getByRole('button', { name: /^Your cart, / }).click();
  await page.getByRole('button', { name: 'Checkout' }).click();
}
const offer = (page: Page) => page.getByRole('radio', { name: /\$20 off with a linked card/ });
const total = (page: Page) => page.getByRole('button', { name: /^Total \$/ });
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

const cardNetwork = (page: Page) => bankPage(page, 'iframe[title="Link your card"]');
async function typeCard(page: Page, card: string) {
  const network = await cardNetwork(page);
  await network.getByRole('combobox').fill(card);
  await network.getByRole('button', { name: 'Link this card' }).click();
}
async function typeCode(page: Page, code: string) {
  await page.getByRole('textbox', { name: 'The code from the message' }).fill(code);
  await press(page, 'Send');
}

test('a member links a card at the checkout for its offer, and pays with it', async ({ page }) => {
  const sent: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && !request.url().includes('/card-network/')) sent.push(request.postData() ?? '');
  });
  await checkOut(page);
  await expect(total(page)).toContainText('$139.90');
  await offer(page).click();
  await press(page, 'Link my card');
  await typeCard(page, '4000 0000 0000 0002');
  await expect(page.getByText('Your card is not linked')).toBeVisible();
  await press(page, 'Try again');
  await typeCard(page, CARD);

  await typeCode(page, '111111');
  await expect(page.getByText('Wrong code')).toBeVisible();
  await press(page, 'OK');
  await expect(page.getByText('Wrong code')).toHaveCount(0);
  await typeCode(page, '123456');
  await page.getByRole('button', { name: 'Done' }).dblclick();
  await expect(offer(page)).toBeChecked();
  await expect(total(page)).toContainText('$119.90');
  await expect(page.getByRole('radio', { name: /^4111 11\*\* \*\*\*\* 1111.*Linked/ })).toBeChecked();
  expect(sent.filter((body) => /4111 ?1111/.test(body))).toEqual([]);

  await page.getByTestId('btnPlaceOrder').click();
  await page.getByRole('checkbox', { name: /terms of sale/ }).click();
  await press(page, 'Place order');
  const bank = await bankPage(page);
  await expect(bank.getByText('119.90')).toBeVisible();
  await bank.getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(page.getByText('Thank you for your order')).toBeVisible();
});

test('a member who stops linking a card returns to the checkout, and can start again', async ({ page }) => {
  await checkOut(page);
  await offer(page).click();
  await page.goBack();
  await offer(page).click();
  await press(page, 'Link my card');
  await cardNetwork(page);
  await page.goBack();
  await expect(total(page)).toContainText('$139.90');
  await page.getByRole('button', { name: 'Link card', exact: true }).click();
  await typeCard(page, CARD);
  await expect(page.getByText('****4567')).toBeVisible();
  // The page listens for Back just after it has appeared.
  await page.getByRole('textbox', { name: 'The code from the message' }).fill('1');
  await page.goBack();
  await typeCard(page, CARD);
  await expect(page.getByText('****4567')).toBeVisible();
  await page.reload();
  await expect(offer(page)).not.toBeChecked();
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Checkout' })).toBeVisible();
});

test('a guest who follows a link to the offer logs in and links a card', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.evaluate(`openLink('${webShopFor(page.url())}/en/pages/card-offer')`);
  await press(page, 'Link my card');
  await submitLoginForm(page);
  await typeCard(page, CARD);
  await typeCode(page, '123456');
  await press(page, 'Done');
  await expect(page.getByText('Your card is linked', { exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Link my card' })).toHaveCount(0);
});

test('a card can be used for the order even if the answer to linking it was lost', async ({ page }) => {
  await checkOut(page);
  await offer(page).click();
  await press(page, 'Link my card');
  await typeCard(page, CARD);
  await failRequests(page, 'broken=nothing&path=/validate');
  await typeCode(page, '123456');
  await press(page, 'Try again');
  await expect(page.getByText('Your card is not linked')).toHaveCount(0);
  await page.goBack();
  await cardNetwork(page);
  await page.goBack();
  await offer(page).click();
  await expect(page.getByText('Your card is linked', { exact: true })).toBeVisible();
  await page.goBack();
  // The checkout has to learn first that the card is linked.
  await expect(total(page)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Link card' })).toHaveCount(0);
  await offer(page).click();
  await expect(offer(page)).toBeChecked();
  await expect(total(page)).toContainText('$119.90');
});
