import { AxeBuilder } from '@axe-core/playwright';
import { expect, test, turnWheel } from './test';

test.use({ hasTouch: true });

for (const [language, locale, words] of [
  ['EN', 'en', { tabs: 'Buttons', thanks: 'Thank you! The form has been sent.', choose: 'Please choose one' }],
  ['ZT', 'zh', { tabs: '按鈕', thanks: '多謝！表格已提交。', choose: '請選擇一項' }],
] as const)
  test(`the component library works by touch and keyboard, and is accessible, in ${language}`, async ({ page }) => {
    await page.goto('/library');
    await page.evaluate((to) => void Object(globalThis).changeLanguage(to), language);
    await expect(page.locator('html')).toHaveAttribute('lang', new RegExp(`^${locale}`));
    const id = (name: string) => page.getByTestId(name);
    const tab = page.getByRole('tab');
    const own = (name: string) => id(`button-LibraryDemo-${name}`);
    await expect(tab.first()).toHaveText(words.tabs);
    /** Opens a tab, and checks that it is accessible. */
    const turnTo = async (place: number) => {
      await tab.nth(place).press('Enter');
      await expect(tab.nth(place)).toHaveAttribute('aria-selected', 'true');
      await hear();
    };
    // Repeated, because text that is still fading in has too little contrast.
    const hear = () =>
      expect(async () => {
        const { violations } = await new AxeBuilder({ page }).analyze();
        const serious = violations.filter(({ impact }) => impact === 'serious' || impact === 'critical');
        expect(serious.map((fault) => [fault.id, fault.nodes.map(({ html }) => html)])).toEqual([]);
      }).toPass({ timeout: 10_000 });

    const dialog = page.getByRole('dialog');
    /** Confirms the selection in a field's bottom sheet. */
    const apply = async (name: string) => {
      await id(`buttonOption-LibraryDemo-${name}`).tap();
      await expect(dialog).toBeHidden();
    };

    await hear();
    await own('dialog').tap();
    await hear();
    await page.keyboard.press('Escape');
    await expect(dialog).toBeHidden();

    await turnTo(1);
    await id('button-toggle-LibraryDemo-phone').tap();
    await page.getByRole('radio').nth(2).press(' ');
    await apply('phone');
    await expect(id('button-toggle-LibraryDemo-phone')).toContainText('+86');
    await own('day').press('Enter');
    await turnWheel(page.getByRole('slider').first());
    await apply('day');
    await expect(own('day')).toContainText(language === 'EN' ? 'Tomorrow, Morning' : '明日, 上午');

    await turnTo(2);
    await id('input-LibraryDemo-firstName').fill('Ka Ho');
    await own('next').tap();
    await expect(id('input-LibraryDemo-streetName')).toBeVisible();
    await id('input-LibraryDemo-streetName').fill('Quay Street');
    // A second tap within a second would be ignored as a double tap.
    await expect(async () => {
      await own('next').tap();
      await expect(page.getByText(words.choose)).toBeVisible({ timeout: 200 });
    }).toPass();
    await own('district').tap();
    await page.getByRole('radio').first().tap();
    await apply('district');
    await expect(async () => {
      await own('next').press('Enter');
      await expect(page.getByText(words.thanks)).toBeVisible({ timeout: 500 });
    }).toPass();

    await turnTo(3);
    await id('btnVerifycodeIndexButton2').tap();
    await page.keyboard.type('12a');
    await page.getByRole('alertdialog').getByRole('button').press('Enter');
    await expect(page.getByRole('textbox')).toHaveValue('12');

    await turnTo(4);
    await id('btnModaltestIndexButton8').tap();
    const greeting = page.getByText('Hi 👋!');
    // The animation has ended once it can be tapped.
    await greeting.tap({ trial: true });
    const { x, y } = (await greeting.boundingBox()) ?? { x: 0, y: 0 };
    await page.mouse.move(x, y);
    await page.mouse.down();
    await page.mouse.move(x, y + 200, { steps: 5 });
    await page.mouse.up();
    await expect(greeting).toBeHidden();
    await id('btnModaltestIndexButton9').press('Enter');
    await expect(page.getByText('You can scroll me up! 👆')).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(page.getByText('You can scroll me up! 👆')).toBeHidden();

    await turnTo(5);
  });
