import { expect, it } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import type { CmsComponent, CmsPage } from '@/services/product/pageRecords';
import {
  findPromotionDayReminder,
  parsePromotionDayReminderContent,
  resolvePromotionDayReminderUrl,
} from './findReminder';

const slot = (...component: CmsComponent[]) => ({ components: { component } });
const page = (...contentSlot: object[]) => ({ contentSlots: { contentSlot } }) as CmsPage;
const day = (kind: string, styleClasses?: string, typeCode = 'K7PopupComponent') => ({
  uid: `PromotionDayReminder${kind}Component`,
  styleClasses,
  typeCode,
});

it.each([
  ['a member of a group', [slot(day('Vip', 'vip_banner'))], ['DIAMOND'], 'Vip'],
  ['one of several groups', [slot(day('Vip', 'vip_banner, cf_banner'))], ['member'], 'Vip'],
  ['a group by its own name', [slot(day('Cf', 'Elite'))], ['elite'], 'Cf'],
  [
    'the first group that matches',
    [slot(), slot(day('Vip', 'cf_banner')), slot(day('Cf', 'cf_banner'))],
    ['member'],
    'Vip',
  ],
  ['nobody outside the group', [slot(day('Vip', 'vip_banner'))], ['member'], undefined],
  ['no guest', [slot(day('Cf', 'cf_banner'))], [], undefined],
  [
    'nobody when the component is of another kind',
    [slot(day('Xx', 'a'), day('Cf', 'a', 'Other'), {})],
    ['a'],
    undefined,
  ],
  ['nobody on an empty page', [{}], ['member'], undefined],
])('reminds %s', (_, slots, groups, kind) => {
  expect(findPromotionDayReminder(page(...slots), groups)?.uid).toBe(kind && `PromotionDayReminder${kind}Component`);
});

const title = (text: string) => `<p class="promo-reminder-title">${text}</p>`;
it.each([
  [
    `<div>${title('Member day')}<SPAN id="a" class='x promo-reminder-desc'>Points&nbsp;<strong>twice</strong> &amp; more</SPAN></div>`,
    'Member day',
    'Points twice & more',
    [
      [false, 'Points '],
      [true, 'twice'],
      [false, ' & more'],
    ],
  ],
  [`${title('<br/>')}<b>Today</b><br>only`, '', 'Today only', []],
  ['Today', '', 'Today', []],
  [title('Only a title'), 'Only a title', '', []],
  ['<p class="promo-reminder-desc">never closed', '', 'never closed', []],
  [undefined, '', '', []],
])('parses %s', (html, heading, message, parts) => {
  const content = parsePromotionDayReminderContent(html);
  expect([
    content.title,
    content.message,
    content.descriptionParts.map(({ isStrong, text }) => [isStrong, text]),
  ]).toEqual([heading, message, parts]);
});

it('resolves paths on the web shop, and keeps full URLs', () => {
  EnvConfig.WEBSITE_K7_URL = 'https://shop.example/';
  expect(['/promo', ' https://a.example/b ', ' ', undefined].map(resolvePromotionDayReminderUrl)).toEqual([
    'https://shop.example/promo',
    'https://a.example/b',
    undefined,
    undefined,
  ]);
});
