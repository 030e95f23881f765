import type { Page } from '@playwright/test';
import { submitLoginForm, expect, failRequests, test } from './test';

async function openAs(page: Page, member: string, address = '/account') {
  await page.goto(address);
  await submitLoginForm(page, member);
}

test('a member edits their profile, and keeps unsaved changes after a failure, a change of language or going back', async ({
  page,
}) => {
  await openAs(page, 'lee.ka.ho');
  await page.getByRole('button', { name: 'My profile' }).click();
  const update = page.getByRole('button', { name: 'Update' });
  await expect(page.getByLabel('First name')).toHaveValue('Ka Ho');
  await expect(update).toBeDisabled();

  await page.getByLabel('First name').fill('Karl');
  await failRequests(page, 'status=500&path=/forms');
  await update.click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await failRequests(page, '');
  await page.evaluate(() => void Object(globalThis).changeLanguage('ZT'));
  await expect(page.getByLabel('名字')).toHaveValue('Karl');
  await page.evaluate(() => void Object(globalThis).changeLanguage('EN'));
  await page.getByRole('button', { name: 'Go back' }).click();
  await page.getByRole('button', { name: 'Keep editing' }).click();

  await page.getByRole('checkbox', { name: 'Larchmart' }).click();
  await update.click();
  await expect(page.getByText('Your details have been saved')).toBeVisible();
  await page.reload();
  await expect(page.getByLabel('First name')).toHaveValue('Karl');
  const interest = page.getByRole('checkbox', { name: 'Larchmart' });
  await expect(interest).toBeChecked();

  await interest.click();
  await update.click();
  await expect(page.getByText('Your details have been saved')).toBeVisible();
  await page.reload();
  await expect(page.getByLabel('First name')).toHaveValue('Karl');
  await expect(interest).not.toBeChecked();
  await page.goto('/account');
  await expect(page.getByRole('heading', { name: 'Hello, Karl!' })).toBeVisible();
});

test('a member who deletes their account gives a reason, and can no longer log in', async ({ page }) => {
  await openAs(page, 'tse.mei.ling', '/profile');
  await page.getByRole('button', { name: 'Delete my account' }).click();
  const next = page.getByRole('button', { name: 'Next' });
  await page.getByRole('radio', { name: 'Another reason' }).click();
  await expect(next).toBeDisabled();
  await page.getByPlaceholder('Tell us more').fill('We are moving away');
  await next.click();

  await expect(page.getByText('Your points, lists and addresses go with your account')).toBeVisible();
  const confirm = page.getByRole('button', { name: 'Confirm' });
  const statements = page.getByRole('checkbox');
  for (const place of [0, 1, 2]) {
    await expect(confirm).toBeDisabled();
    await statements.nth(place).click();
  }
  await failRequests(page, 'status=500&path=/users/current&except=/users/current/');
  await confirm.click();
  await expect(page.getByText('Your account has not been deleted')).toBeVisible();
  await failRequests(page, '');
  await confirm.click();
  await expect(page.getByText('Your account has been deleted')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
  await expect
    .poll(() => page.evaluate(() => JSON.stringify(localStorage)))
    .not.toMatch(/tse\.mei|Mei Ling|moving away/);

  await page.goto('/account');
  await page.getByRole('textbox').first().fill('tse.mei.ling@larchmart.example');
  await page.getByLabel('Password', { exact: true }).fill('Larch2026');
  await page.getByRole('button', { name: 'Log in' }).click();
  await expect(page.getByText('password is incorrect')).toBeVisible();
});

test('a member switches between languages, links a loyalty card and logs out', async ({ page }) => {
  await openAs(page, 'ho.wing.yan');
  await page.getByRole('button', { name: 'Language' }).click();
  await page.getByRole('radio', { name: '中文' }).click();
  await expect(page.getByRole('heading', { name: 'Wing Yan 你好!' })).toBeVisible();
  await page.getByRole('button', { name: '語言' }).click();
  await page.getByRole('radio', { name: 'English' }).click();

  await page.getByRole('button', { name: 'Link a member card' }).click();
  const link = page.getByRole('button', { name: 'Link the card' });
  await page.getByLabel('Card number').fill('2960001000056');
  await link.click();
  await expect(page.getByText('Please fill this in')).toBeVisible();
  await page.getByRole('textbox', { name: 'Password' }).fill('guess');
  await link.click();
  await expect(page.getByText('password is incorrect')).toBeVisible();
  await page.getByRole('textbox', { name: 'Password' }).fill('Larch2026');
  await link.dblclick();
  await page.getByRole('button', { name: 'Continue shopping' }).click();

  await page.getByRole('tab', { name: 'My Account' }).click();
  await expect(page.getByRole('button', { name: 'My profile' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Link a member card' })).toBeHidden();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/ho\.wing|Wing Yan/);
});

test('after a change of language on the login screen, logging in still returns to the same page', async ({ page }) => {
  await page.goto('/product/301000');
  await page.getByRole('button', { name: 'Write a review' }).click();
  await page.getByTestId('btnLoginSetting').click();
  await page.getByRole('radio', { name: '中文' }).click();
  await expect(page.getByRole('radio', { name: '中文' })).toBeChecked();
  await page.goBack();
  await page.getByRole('textbox').first().fill('chan.siu.man@larchmart.example');
  await page.getByRole('textbox').nth(1).fill('Larch2026');
  await page.getByRole('button', { name: '登入', exact: true }).click();
  await expect(page).toHaveURL('/product/301000');
});
