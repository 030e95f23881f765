import { EnvConfig } from '@/config/EnvConfig';
import type { CmsComponent, CmsPage } from '@/services/product/pageRecords';
import { stripHtml } from '@/utils/stripHtml';

export const CARD_OFFER_DAY = 'PromotionDayReminderVopComponent';
export const LOYALTY_DAY = 'PromotionDayReminderCfComponent';
const VIP_DAY = 'PromotionDayReminderVipComponent';
const DAYS: readonly (string | undefined)[] = [CARD_OFFER_DAY, LOYALTY_DAY, VIP_DAY];

interface Reminder extends CmsComponent {
  /** The eligible customer groups, separated by spaces or commas. */
  styleClasses?: string;
  content?: string;
  title?: string;
  url?: string;
}

/** Aliases; any other name is itself a customer group. */
const groups: Readonly<Record<string, readonly string[] | undefined>> = {
  vip_banner: ['vip', 'diamond'],
  vop_banner: ['cf_zezaz'],
  cf_banner: ['member'],
};

/** Today's promotion day for these customer groups, if there is one. */
export function findPromotionDayReminder(page?: CmsPage, userGroupUids: readonly string[] = []) {
  const memberGroups = userGroupUids.map((uid) => uid.toLowerCase());
  const components = (page?.contentSlots?.contentSlot ?? []).flatMap(
    ({ components: slot }) => (slot?.component ?? []) as readonly Reminder[],
  );
  const isEligible = (styleClasses = '') => {
    const names = styleClasses.toLowerCase().split(/[\s,]+/);
    const eligible = names.filter(Boolean).flatMap((name) => groups[name] ?? [name]);
    return eligible.some((group) => memberGroups.includes(group));
  };
  return components.find(
    ({ typeCode, uid, styleClasses }) =>
      typeCode === 'K7PopupComponent' && DAYS.includes(uid) && isEligible(styleClasses),
  );
}

export interface PromotionDayReminderContent {
  title: string;
  message: string;
  descriptionParts: readonly { isStrong: boolean; text: string }[];
}

/** Finds an element by its class. Returns its HTML with and without its own tags. */
function elementOf(html: string, name: string) {
  const start = new RegExp(`<([a-z][\\w:-]*)\\b[^>]*class=["'][^"']*${name}[^"']*["'][^>]*>`, 'i').exec(html);
  if (!start) return undefined;
  const from = start.index + start[0].length;
  const end = new RegExp(`</${start[1]}\\s*>`, 'i').exec(html.slice(from));
  if (!end) return undefined;
  return {
    inner: html.slice(from, from + end.index),
    whole: html.slice(start.index, from + end.index + end[0].length),
  };
}

export function parsePromotionDayReminderContent(html = ''): PromotionDayReminderContent {
  const title = elementOf(html, 'promo-reminder-title');
  const description = elementOf(html, 'promo-reminder-desc');
  return {
    title: stripHtml(title?.inner ?? '').trim(),
    message: stripHtml(description?.inner ?? html.replace(title?.whole ?? '', '')).trim(),
    descriptionParts: (description?.inner ?? '')
      .split(/(<strong\b[^>]*>.*?<\/strong>)/is)
      .map((piece) => ({ isStrong: /^<strong\b/i.test(piece), text: stripHtml(piece) }))
      .filter(({ text }) => text.trim()),
  };
}

/** The URL that the reminder opens. Paths are pages of the web shop. */
export function resolvePromotionDayReminderUrl(url?: string) {
  const target = url?.trim();
  if (!target) return undefined;
  return target.startsWith('/') ? EnvConfig.WEBSITE_K7_URL.replace(/\/$/, '') + target : target;
}
