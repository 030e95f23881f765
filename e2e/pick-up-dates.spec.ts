import { expect, logIn, placeOrder, setSandbox, setTime, submitLoginForm, test } from './test';

test('a member orders from the warehouse, and collects the order at the store on the date shown in the cart', async ({
  page,
}) => {
  await setTime(page, '11:00');
  await setSandbox(page, 'config', 'ENABLE_CCS_LAYOUT=true');
  await page.goto('/cart');
  await submitLoginForm(page, 'yip.tsz.kin');
  const warehouse = page.getByRole('radio', { name: /^From warehouse/ });
  await warehouse.click();
  await expect(warehouse).toBeChecked();
  const [date = ''] = /\d{4}\/\d\d\/\d\d/.exec(await warehouse.innerText()) ?? [];

  await page.getByTestId('btnCheckOut').click();
  await expect(page.getByTestId('btnPlaceOrder')).toBeEnabled();
  await expect(page.getByText(date).last()).toBeVisible();
  const bank = await placeOrder(page);
  await bank.getByRole('combobox').fill('4111 1111 1111 1111');
  await bank.getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(page.getByText('Thank you for your order')).toBeVisible();

  await setSandbox(page, 'time', `${date.replaceAll('/', '-')}T10:30`);
  await page.goto('/orders');
  const order = page.getByTestId('btnHistoryOrders').first();
  await expect(order).toContainText('Ready to collect');
  await expect(order).toContainText(date);
});

test('a member whose only product is not available from the warehouse orders it from the store', async ({ page }) => {
  await setSandbox(page, 'config', 'ENABLE_CCS_LAYOUT=true');
  await logIn(page);
  const pickUp = page.getByRole('radio', { name: 'Click & collect' });
  await pickUp.click();
  await expect(pickUp).toBeChecked();
  await page.goto('/product/1401601');
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  await page.getByRole('button', { name: /^Your cart, / }).click();
  await expect(page.getByRole('heading', { name: '1 unavailable' })).toBeVisible();
  await page.getByRole('radio', { name: /^In store: 1/ }).click();
  await expect(page.getByRole('link', { name: /Strawberry Cream Cake/ })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Checkout' })).toBeEnabled();
});
