import { FAEventLogger } from '@/analytics/events/FAEventLogger';

/** Sends analytics events when the member opens their card from this tab. */
export function reportMemberCardOpened() {
  FAEventLogger.sendOpenMemberCardLog('my_account');
  FAEventLogger.sendFAEventLog('myaccount_icon', { eventLabel: 'qr code' });
}
