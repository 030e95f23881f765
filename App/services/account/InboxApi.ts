import { EnvConfig } from '@/config/EnvConfig';
import { ApiClient } from '@/services/http/ApiClient';

/** A message that arrived, was tapped, or opened the app. */
export type InboxTrackingType = 'IMPRESSION' | 'CLICK' | 'OPEN';

interface Tracking {
  msgIds: readonly string[];
  status: InboxTrackingType;
  /** "PERSONAL" for members, "BROADCAST" for guests. */
  inboxType: string;
  campaign_id?: string;
}

/** The member's messages at the app's back end. */
export const InboxApi = {
  postInboxTracking: (tracking: Tracking) =>
    ApiClient.json<unknown>(`${EnvConfig.AppSchema}/inbox/update`, {
      params: { ...tracking, $config: { newApi: true, encryption: true, action: 'update inbox msg' } },
    }),
};
