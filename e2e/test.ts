import { test as base } from '@playwright/test';
import { serveSandbox } from '../sandbox/serve';

export { expect } from '@playwright/test';

/** Each worker has a shop of its own, so that journeys side by side do not meet in it. An error in the page fails the test. */
export const test = base.extend<{ pageErrors: Error[] }, { shop: string }>({
  shop: [
    // oxlint-disable-next-line no-empty-pattern -- Playwright reads the fixtures that are wanted from this pattern
    async ({}, provide) => {
      const { url, close } = await serveSandbox({ port: 0, web: 'dist' });
      await provide(url);
      close();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ shop }, provide) => provide(shop),
  pageErrors: [
    async ({ page }, provide) => {
      const errors: Error[] = [];
      page.on('pageerror', (error) => errors.push(error));
      await provide(errors);
      base.expect(errors).toEqual([]);
    },
    { auto: true },
  ],
});
