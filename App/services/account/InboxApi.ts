import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient } from '@/services/http/clients';
import type { InboxMessage } from './records';

/** A push message was received, was tapped, or opened the app. */
export type InboxTrackingType = 'IMPRESSION' | 'CLICK' | 'OPEN';

interface Tracking {
  msgIds: readonly string[];
  status: InboxTrackingType;
  /** "PERSONAL" for members, "BROADCAST" for guests. */
  inboxType: string;
  campaign_id?: string;
}

const post = async <T>(path: string, fields: object, action: string) =>
  MemberClient.json<T>(`${EnvConfig.AppSchema}/inbox/${path}`, {
    params: { ...fields, $config: { encryption: true, action } },
  });
const update = (fields: object) => post('update', fields, 'update inbox msg');

/** The member's messages on the app's back end. */
export const InboxApi = {
  getInboxList: (request: { page: number; size: number; installDate?: string }) =>
    post<{ data?: readonly InboxMessage[]; totalCount?: number }>('list', request, 'getInboxList'),
  getInboxCount: () => post<{ data?: readonly { status: string; count?: number }[] }>('count', {}, 'get inbox count'),
  readInbox: ({ id, targetType }: InboxMessage) => update({ msgIds: [id], status: 'READ', inboxType: targetType }),
  removeInbox: ({ id, targetType }: InboxMessage) => update({ msgIds: [id], status: 'DELETE', inboxType: targetType }),
  postInboxTracking: (tracking: Tracking) => update(tracking),
};
