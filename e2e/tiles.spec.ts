import type { Locator, Page } from '@playwright/test';
import { expect, logIn, scrollTo, setSandbox, test } from './test';

/** Opens a home page with every kind of module. */
async function openShowroom(page: Page) {
  await setSandbox(page, 'home', 'showroom');
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'All modules' })).toBeVisible();
}
async function scrollToModule(page: Page, module: Locator, inside: Locator) {
  await page.mouse.move(190, 500);
  await expect(async () => {
    // A busy page skips modules that pass before it has rendered the previous ones.
    await page.evaluate(() => new Promise((resolve) => requestIdleCallback(resolve)));
    // No timeout here: a busy page would be scrolled past the module before it has answered.
    const boxes = await module.evaluateAll((all) => all.map((one) => one.getBoundingClientRect().toJSON() as DOMRect));
    const { y = Infinity, height = 0 } = boxes[0] ?? {};
    if (y > 500 || height < 60) await page.mouse.wheel(0, 400);
    expect(y).toBeLessThan(500);
    await expect(inside).toBeVisible({ timeout: 1000 });
  }).toPass({ intervals: [80] });
}

/** Split into two tests, so that neither delays the other journeys. */
const KINDS = [
  ['MPhaggleModule', 'StoryGoodsModule', 'SquareBannerModule', 'MemberPriceModule', 'BuyItAgainModule'],
  [
    'top10PurchaseModule',
    'top10BrowseModule',
    'inspiredByYourBrowsingModule',
    'AmazonTilesModule',
    'DealsPickedModule',
    'VerticalProductModule',
  ],
];

for (const [walk, kinds] of KINDS.entries())
  test(`a member finds products in every kind of module, and puts them into the cart, part ${walk + 1}`, async ({
    page,
  }) => {
    test.setTimeout(180_000);
    await logIn(page);
    await openShowroom(page);

    for (const [index, kind] of kinds.entries())
      await test.step(kind, async () => {
        const module = page.getByTestId(`homeView${kind}`);
        // Links without a price are headers and banners, except in the strips, which only show images.
        const product = module.getByRole('link', { name: /^(top10|inspired)/.test(kind) ? /./ : /\$/ }).first();
        await scrollToModule(page, module, product);
        await product.click();
        await page.getByRole('button', { name: 'Add to cart' }).filter({ visible: true }).last().click();
        await expect(page.getByRole('button', { name: `Your cart, ${index + 1}`, exact: true })).toBeVisible();
        await page.goBack();
        await expect(module).toBeVisible();
      });
  });

test('the list at the end of the page shows each product once, and ends', async ({ page }) => {
  await openShowroom(page);
  const list = page.getByTestId('homeViewVerticalProductModule');
  const products = list.getByRole('link', { name: /\$/ });
  await scrollTo(page, products.first());
  const answer = page.waitForResponse((response) => response.url().includes('06020000'));
  await page.getByRole('tab', { name: 'Sweet things' }).click();
  const { pagination } = (await (await answer).json()) as { pagination: { totalResults: number } };
  // Only products near the visible ones are rendered.
  const seen = new Set<string | null>();
  const scroll = async () => {
    await page.mouse.wheel(0, 900);
    const names = await products.evaluateAll((all) => all.map((one) => one.getAttribute('aria-label')));
    expect(new Set(names).size).toBe(names.length);
    for (const name of names) seen.add(name);
    return seen.size;
  };
  await expect.poll(scroll, { timeout: 40_000 }).toBe(pagination.totalResults);
  for (let more = 0; more < 5; more++) await scroll();
  expect(seen.size).toBe(pagination.totalResults);
});
