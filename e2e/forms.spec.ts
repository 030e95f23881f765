import { expect, failRequests, test } from './test';

test('a form can be filled in while its options are still loading, and is sent once', async ({ page }) => {
  const field = (name: string) => page.getByRole('textbox', { name, exact: true });
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const choose = async (list: string, option: string) => {
    await page.getByRole('button', { name: list }).click();
    await page.getByText(option, { exact: true }).click();
    await press('OK');
  };
  await page.goto('/messages');
  await failRequests(page, 'delay=4000&path=fieldOption');
  await page.goto('/feedback');
  await field('First name').fill('Ann');
  await field('Last name').fill('Chan');
  await field('E-mail address').fill('ann@larchmart.example');
  await field('Your message').fill('More tea, please');
  await choose('What is it about?', 'Something else');
  await choose('Title', 'Ms');
  await field('Mobile number').fill('51234567');
  for (const [name, text] of [
    ['First name', 'Ann'],
    ['Your message', 'More tea, please'],
  ] as const)
    await expect(field(name)).toHaveValue(text);

  const answer = field('The letters in the picture');
  await answer.fill('none');
  await press('Send');
  await expect(page.getByText('These are not the letters in the picture').last()).toBeVisible();
  await press('OK');
  await expect(answer).toHaveValue('');

  const picture = await page.getByTestId('commonK7CaptchaImage').locator('img').last().getAttribute('src');
  const drawing = Buffer.from(picture?.split(',')[1] ?? '', 'base64').toString();
  await answer.fill(/>(\w+)<\/text>/.exec(drawing)?.[1] ?? '');
  const sent: (string | null)[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/forms/mobileContactUsForm/submit')) sent.push(request.postData());
  });
  await page.getByRole('button', { name: 'Send', exact: true }).dblclick();
  await expect(page.getByRole('heading', { name: 'Thank you' })).toBeVisible();
  expect(sent).toEqual([expect.stringContaining('"message":"More tea, please"')]);
});
