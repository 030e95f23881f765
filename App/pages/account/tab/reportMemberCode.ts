import { FAEventLogger } from '@/analytics/events/FAEventLogger';

/** Tells analytics that the member has opened their card from this tab. */
export function reportMemberCode() {
  FAEventLogger.sendOpenMemberCardLog('my_account');
  FAEventLogger.sendFAEventLog('myaccount_icon', { eventLabel: 'qr code' });
}
