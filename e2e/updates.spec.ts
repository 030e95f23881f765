import type { Page } from '@playwright/test';
import { expect, setSandbox, test } from './test';

/** Switches to another browser tab and back. */
const leaveAndReturn = (page: Page) =>
  page.evaluate(() => {
    for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: state });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });

/** Skips the two minutes after the start in which the app does not check for updates again. */
const letTimePass = async (page: Page) => {
  const lastCheck = () => page.evaluate(() => Object.keys(localStorage).find((key) => key.includes('PUSH_CHECK_TIME')));
  await expect.poll(lastCheck).toBeDefined();
  await page.evaluate((key) => localStorage.removeItem(key ?? ''), await lastCheck());
};

test('a mandatory update shows a prompt, and restarts the app', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await letTimePass(page);
  await setSandbox(page, 'update', 'mandatory');
  await leaveAndReturn(page);
  const update = page.getByRole('alertdialog').getByRole('button', { name: 'Update' });
  const reloaded = page.waitForEvent('load');
  await update.click();
  await reloaded;
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await expect(update).toHaveCount(0);
});
