import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import type { PopupKinds } from './kinds';

/** Tracks an error that was shown to the shopper. */
export function reportAlert({
  content,
  delivery_method = '',
  eventLabel = '',
  error_code,
  content_group,
}: Partial<PopupKinds['Alert']>) {
  UxcamEvents.messagePopupEvent({ data: content || '', delivery_method, eventLabel });
  if (content && typeof content === 'string')
    FAEventLogger.sendErrorMessageEventLog({ message: content, error_code, content_group, eventAction: 'popup' });
}
