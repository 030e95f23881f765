import { submitLoginForm, expect, test } from './test';

test('rows of products scroll sideways by mouse and keyboard, without blocking the page', async ({ page }) => {
  await page.goto('/');
  const row = page.getByTestId('homeViewBrandPromotionModule');
  await expect(row.or(page.getByTestId('homeViewPromotionGridModule')).first()).toBeVisible();
  await row.scrollIntoViewIfNeeded();
  const cards = row.getByRole('link', { name: /\$/ });
  const left = async () => (await cards.first().boundingBox())?.x ?? 0;
  const top = async () => (await row.boundingBox())?.y ?? 0;

  const [x, y] = [await left(), await top()];
  await page.mouse.move(300, y + 80);
  await page.mouse.down();
  await page.mouse.move(100, y + 80, { steps: 5 });
  await page.mouse.up();
  expect(await left()).toBeLessThan(x - 100);
  await expect(page).toHaveURL('/');

  await page.mouse.wheel(0, 120);
  await expect.poll(top).toBeLessThan(y - 60);
  const dragged = await left();
  await cards.nth(3).focus();
  await page.keyboard.press('ArrowRight');
  await expect.poll(left).toBeLessThan(dragged);
});

test('the flash sale shows a countdown', async ({ page }) => {
  await page.goto('/');
  await page.getByText('Flash sale', { exact: true }).first().click();
  await expect(page.getByRole('timer').first()).toBeVisible();
  const seconds = page.getByText(/^\d\d$/).nth(3);
  const now = await seconds.textContent();
  await expect(seconds).not.toHaveText(now ?? '');
  await page.getByRole('tab', { name: 'Treats' }).click();
  await expect(page.getByTestId('viewFlashSalePrice').filter({ visible: true }).first()).toBeVisible();
});

test('products for click & collect have their usual price in the flash sale', async ({ page }) => {
  await page.goto('/cart');
  await submitLoginForm(page, 'yip.tsz.kin');
  await page.goto('/flash-sale');
  await expect(page.getByText('This sale is for home delivery only')).toBeVisible();
  const card = page.getByRole('link', { name: /Lasagne.*\$24\.90/ });
  await expect(card).toBeVisible();
  await expect(page.getByTestId('viewFlashSalePrice')).toHaveCount(0);
  await card.click();
  await expect(page.getByText('The flash sale price is for home delivery only.')).toBeVisible();
  await expect(page.getByText('$24.90').filter({ visible: true })).toBeVisible();
});

test('a video advertisement opens once, and closes automatically', async ({ page }) => {
  await page.route('**/advertisement/list*', (route) =>
    route.fulfill({ json: { data: [{ type: 'SPLASH_VIDEO_AD', image: '/medias/home/film.mp4' }] } }),
  );
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Turn the sound on' })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Skip in/ })).toBeVisible();
  await expect(page.getByTestId('viewPopupAd')).toBeHidden({ timeout: 20_000 });
  await page.getByRole('tab', { name: 'Category' }).click();
  await page.getByRole('tab', { name: 'Home' }).click();
  await expect(page.getByTestId('viewPopupAd')).toBeHidden();
});
