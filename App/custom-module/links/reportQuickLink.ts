import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';

/** Pages of the web shop that are reported as separate screens. The first match in a link's URL wins. */
const pages = [
  ['/promo/Sustainability', 'others', 'others_sustainability'],
  ['/beginners-guide', 'others', 'others_shopping guide'],
  ['/promo/lifestyle_story', 'blog', 'blog'],
] as const;

/** Reports a tap on a quick link, by its target. */
export function reportQuickLink(label: string, { path, id = '' }: ModuleLinkParams, category: string) {
  FAEventLogger.sendHomepageIconLog(label, path, category);
  if (path === 'BUYITAGAIN') FAEventLogger.sendClickBuyitAgainEventLog();
  if (id.includes('/flagshipstore/avenue')) UxcamEvents.visitFennickFlagshipAvenueEvent();
  const page = pages.find(([address]) => id.includes(address));
  if (!page) return;
  const [, kind, name] = page;
  FAEventLogger.sendScreenViewEvent({ screen_class: kind, screen_name: name, content_group: kind }, false);
}
