import { submitLoginForm, expect, test } from './test';

test('a member links the card of an older account', async ({ page }) => {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  await page.goto('/link-card');
  await submitLoginForm(page);
  await press('Link the card');
  await expect(page.getByRole('alert')).toHaveText(['Please fill this in', 'Please fill this in']);

  await page.getByRole('tab', { name: 'Older account' }).click();
  const name = page.getByRole('textbox', { name: 'E-mail address or mobile number' });
  const password = page.getByRole('textbox', { name: 'Password' });
  await name.fill('lee.ka.ho@larchmart.example');
  await password.fill('guess');
  await press('Link the card');
  await expect(page.getByText('The user name or password is incorrect.')).toBeVisible();
  await press('OK');
  await expect(name).toHaveValue('lee.ka.ho@larchmart.example');
  await password.fill('Larch2026');
  await press('Link the card');
  await expect(page.getByText('Ka Ho', { exact: true })).toBeVisible();
  await press('Link this account');
  await press('Continue shopping');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});
