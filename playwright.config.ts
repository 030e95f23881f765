import { defineConfig } from '@playwright/test';
import { findBrowser } from './scripts/browser.mjs';
import { prepare } from './scripts/prepare.mjs';

// So that journeys also run in a fresh clone.
prepare();

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: '100%',
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  // A journey that fails once on a busy machine doesn't block a change; the report marks it as flaky.
  retries: process.env.CI ? 1 : 0,
  // Long timeouts, because a busy machine is slow. They don't hide real faults, but only delay their report.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  use: {
    viewport: { width: 390, height: 844 },
    locale: 'en-HK',
    // Without this, a missing button would use up the whole journey's timeout. On a busy machine, the camera alone
    // takes longer than 20 seconds.
    actionTimeout: 60_000,
    trace: 'on-first-retry',
    launchOptions: { executablePath: findBrowser() },
  },
});
