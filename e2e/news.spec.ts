import { expect, failRequests, submitLoginForm, test } from './test';

test('messages can be read, filtered and removed, by touch and by keyboard', async ({ page }) => {
  await page.goto('/messages');
  const heading = (name: string) => page.getByText(name, { exact: true });
  const offer = page.getByRole('button', { name: /^Weekend hot pot fair/ });

  await expect(offer).toHaveAccessibleName('Weekend hot pot fair, unread');
  await offer.click();
  await expect(page.getByText('Everything for the pot')).toBeVisible();
  await offer.press('Enter');
  await expect(page.getByText('Everything for the pot')).toBeHidden();
  await expect(offer).toHaveAccessibleName('Weekend hot pot fair');

  await page.getByRole('button', { name: 'Notices' }).click();
  await heading('We updated our privacy notice').click();
  // It has no link, so it is not a button.
  const where = /now fits on one page/;
  await expect(page.getByText(where)).toBeVisible();
  await expect(page.getByRole('button', { name: where })).toHaveCount(0);
  await expect(offer).toBeHidden();
  await page.getByRole('button', { name: 'Go back' }).click();
  await expect(offer).toBeVisible();

  const third = heading('Fresh from the morning market');
  await page.getByRole('button', { name: 'Remove' }).nth(2).press('Enter');
  await expect(third).toBeHidden();
  await page.reload();
  await expect(offer).toBeVisible();
  await expect(third).toBeHidden();
});

test('messages that fail to load can be loaded again, and a refused removal is undone', async ({ page }) => {
  await page.goto('/');
  await failRequests(page, 'status=500&path=/news');
  await page.goto('/messages');
  await expect(page.getByText('Your messages could not be loaded')).toBeVisible();
  await failRequests(page, '');
  await page.getByRole('button', { name: 'Try again' }).click();
  const remove = page.getByRole('button', { name: 'Remove' });
  await expect(remove.first()).toBeVisible();

  await failRequests(page, 'status=500&path=/news');
  const count = await remove.count();
  await remove.first().press('Enter');
  await expect(page.getByText('Something went wrong. Please try again.')).toBeVisible();
  await expect(remove).toHaveCount(count);
});

test('after a login from the cart, the account tab has a dot for unread messages', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'My Cart' }).click();
  await submitLoginForm(page);
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'My Account' }).locator('img[src*=headerNotiRedPoint]')).toBeVisible();
});
