/*
 * Hands the HTTP client functions that turn its failures and session events into analytics events.
 */
import { setHttpReporters } from '@/services/http/httpReporters';
import MemberUtils from '@/utils/account/MemberUtils';
import { FAEventLogger } from './FAEventLogger';
import { FORCED_LOGOUT, REFRESH_TOKEN_MISSING } from './FAEventNames';

/**
 * Looked up by the name that the client reports, so keys must match it.
 */
const NAMES = { FORCED_LOGOUT, REFRESH_TOKEN_MISSING };

/** The HTTP client can't import analytics, so its report functions are registered at startup. */
export const connectHttpReporters = () =>
  setHttpReporters({
    reportApiFailure: FAEventLogger.sendApiFailtureEventLog,
    event(name, details: { source?: string }) {
      // Handled apart because this event goes out with the member number and a source.
      if (name === 'UPGRADE_FAILED')
        FAEventLogger.sendSAPApiFailureEventLog(MemberUtils.getMemberNumber(), details.source ?? '');
      else FAEventLogger.sendFAEventLog(NAMES[name], { ...details });
    },
  });
