import { FAEventLogger } from '@/analytics/events/FAEventLogger';

/** Reports that a member's card on this tab is opened. */
export function reportMemberCode() {
  FAEventLogger.sendOpenMemberCardLog('my_account');
  FAEventLogger.sendFAEventLog('myaccount_icon', { eventLabel: 'qr code' });
}
