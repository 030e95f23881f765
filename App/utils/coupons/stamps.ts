import { I18n } from '@/i18n';
import type { EStampInfo, EstampCampaign } from '@/services/account/records';
import { dateFormat, getTime } from '../dates/dateFormat';

const mediaOf = ({ campaignCrmNMedia }: EstampCampaign) => campaignCrmNMedia?.[0];

/** How many stamps the member has in a campaign. */
export const stampBalanceOf = (campaign: EstampCampaign) => mediaOf(campaign)?.crmAccountInformation?.balance || 0;
/** "1 stamp", "12 stamps" */
export const stampCountText = (stamps: number) =>
  stamps === 1 ? I18n.t('estamp.one') : I18n.t('estamp.count', { n: stamps });
export const campaignLogoOf = (campaign: EstampCampaign) =>
  mediaOf(campaign)?.pointLogo?.media?.url || mediaOf(campaign)?.logo?.media?.url;

/** "01/12/2026 - 08/02/2027", without a date that is missing; empty if both are. */
export const formatPeriod = (from: string | undefined, to: string | undefined, pattern: string) =>
  from || to ? [from, to].map((date) => (date ? dateFormat(date, pattern) : '')).join(' - ') : '';

/** Whether a card can be redeemed now, or undefined if it has no dates. */
export function canRedeemNow({ expirationStartDate, expirationEndDate }: EStampInfo) {
  const start = getTime(expirationStartDate ?? null);
  const end = getTime(expirationEndDate ?? null);
  const now = Date.now();
  if (Number.isNaN(start) || Number.isNaN(end)) return undefined;
  return start < now && now < end;
}
