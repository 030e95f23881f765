import type { Page } from '@playwright/test';
import { scan } from './scan';
import { submitLoginForm, expect, failRequests, test } from './test';

async function openAccount(page: Page, member?: string) {
  await page.goto('/account');
  await submitLoginForm(page, member);
  await expect(page.getByRole('button', { name: 'My profile' })).toBeVisible();
}
const code = (page: Page) => page.getByRole('img', { name: 'Member card' });

test('a member shows their code at the till, even offline, and the next member sees their own', async ({
  page,
  context,
}) => {
  await openAccount(page);
  await context.setOffline(true);
  await page.getByTestId('btnQrCode').click();
  await expect(code(page)).toBeVisible();
  expect(await scan(code(page))).toBe('2960001000018');
  await page.getByRole('button', { name: 'Go back' }).click();
  await context.setOffline(false);

  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
  await expect
    .poll(() => page.evaluate(() => JSON.stringify(localStorage)))
    .not.toMatch(/2960001000018|7001000001|12680/);
  await openAccount(page, 'lee.ka.ho');
  await page.goto('/member-code');
  await expect(page.getByText('#7001000002')).toBeVisible();
  expect(await scan(code(page))).toBe('2960001000025');
  await expect(page.getByText('12,680')).toBeHidden();
});

test('a member changes the default card and removes an expired one', async ({ page }) => {
  await openAccount(page, 'ho.wing.yan');
  await page.getByRole('button', { name: 'Saved cards' }).click();
  const cards = page.getByTestId('viewCreditCard');
  await expect(cards).toHaveText([/3333Default/, /7777This card has expired/, /4242Set as default/]);

  await failRequests(page, 'status=500&path=setDefault');
  await page.getByRole('button', { name: 'Set as default' }).click();
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(cards.first()).toContainText('Default');
  await failRequests(page, '');
  await page.getByRole('button', { name: 'Set as default' }).click();
  await expect(cards.last()).toContainText('Default');

  await page.getByRole('button', { name: /^Remove.*7777/ }).click();
  await expect(cards).toHaveCount(2);
  await page.reload();
  await expect(cards).toHaveText([/3333Set as default/, /4242Default/]);
});

test('a member sees what their points are worth, when they expire and where they came from', async ({ page }) => {
  await openAccount(page);
  await page.getByRole('button', { name: 'Points', exact: true }).click();
  await expect(page.getByText('HK$63.40')).toBeVisible();
  await expect(page.getByText(/^1250 points expire on/)).toBeVisible();
  const paid = page.getByTestId('txtPrice');
  await expect(paid).toHaveCount(3);
  const latest = await paid.allTextContents();
  await page.getByRole('button', { name: 'Next page' }).click();
  await expect(paid).not.toHaveText(latest);

  await failRequests(page, 'status=500&path=memberPointTransactions');
  await page.reload();
  const retry = page.getByTestId('btnCategoryComponentsNeterrorbuttonTouchableOpacity1');
  await expect(retry).toBeVisible();
  await expect(page.getByText('There are no purchases here yet')).toBeHidden();
  await failRequests(page, '');
  await retry.click();
  await expect(paid).toHaveText(latest);
});
