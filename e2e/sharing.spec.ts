import { returning } from '../scripts/browser.mjs';
import { expect, test, webShopFor } from './test';

test('a friend adds all products of a shared cart to their own', async ({ page, browser, shop }) => {
  await page.goto('/product/102001');
  const adding = page.waitForRequest(/carts\/[^/]+\/entries\/batch/);
  await page.getByRole('button', { name: 'One more' }).first().click();
  await page.getByRole('button', { name: 'Add to cart' }).last().click();
  const [cart] = (await adding).url().split('/entries');
  await expect(page.getByText('Added to your cart')).toBeVisible();
  const shared = await page.request.post(`${cart}/sharelist`, { data: {} });
  const { shareId } = (await shared.json()) as { shareId: string };

  const friend = await browser.newPage({ baseURL: shop });
  await returning(friend);
  await friend.goto(`${webShopFor(shop)}/shareList/getShareList/${shareId}`);
  await expect(friend.getByText('Lemons')).toBeVisible();
  await expect(friend.getByText('× 2')).toBeVisible();
  await friend.getByRole('button', { name: 'Add all to cart' }).click();
  await expect(friend.getByText('Added to your cart')).toBeVisible();
  await friend.goto('/product/102001');
  await expect(friend.getByRole('button', { name: 'Your cart, 2' })).toBeVisible();

  await friend.goto('/en/shareList/getShareList/..%2F..%2Fusers');
  await expect(friend.getByRole('alert')).toContainText('This shared list has expired.');
  await friend.getByRole('button', { name: 'Shop Now' }).click();
  await expect(friend.getByRole('button', { name: 'Shop Now' })).toBeHidden();
  await friend.close();
});
