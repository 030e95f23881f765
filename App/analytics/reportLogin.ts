import { FAEventLogger } from './events/FAEventLogger';
import { NexoClient } from './recommendation/NexoClient';
import { UxcamEvents } from './uxcam/UxcamEvents';

/** Reports a login to all analytics services. */
export function reportLogin() {
  FAEventLogger.sendLoginEventLog();
  UxcamEvents.loginSuccessEvent({});
  NexoClient.postNexoCustomerLogin();
}
