import type { InsiderPopupBanner } from '@/services/home/records';
import type { CmsPage } from '@/services/product/pageRecords';
import { toTimestamp } from '../dates/clock';

const creationTimeOf = ({ creationTimeFromExternalSystem: created = '' }: InsiderPopupBanner) =>
  Math.floor(toTimestamp(created) / 1000);
const priority = ({ displayPriority = Infinity }: InsiderPopupBanner) => displayPriority;
const hasPicture = ({ shouldDisplayMediaOnApp, mediaForApp }: InsiderPopupBanner) =>
  String(shouldDisplayMediaOnApp) === 'true' && Boolean(mediaForApp);

/**
 * The campaign that a page shows as a popup, if any: those with an image take precedence, then the most urgent, then
 * the oldest. A single campaign without an image is not shown.
 */
export const popupBannerOf = ({ contentSlots }: CmsPage): InsiderPopupBanner | undefined =>
  (contentSlots?.contentSlot ?? [])
    .filter(({ position, slotId }) => position === 'Web3PopupBanner' && slotId === 'Web3RevisedPopupBannerSlot')
    .map(({ components }) => {
      const campaigns = ((components?.component ?? []) as readonly InsiderPopupBanner[]).toSorted(
        (a, b) => priority(a) - priority(b) || creationTimeOf(a) - creationTimeOf(b) || 0,
      );
      return campaigns.find(hasPicture) ?? (campaigns.length > 1 ? campaigns[0] : undefined);
    })
    .findLast((campaign) => campaign !== undefined);
