import { Share } from 'react-native';

export interface Shared {
  isDismissed: boolean;
  /** Whom it was shared with, where the device tells. */
  activityType?: string | null;
  /** The device cannot share, so the text was copied. */
  isCopied?: boolean;
}

export async function share(content: { message: string; title: string }): Promise<Shared> {
  const { action, activityType } = await Share.share(content);
  return { isDismissed: action === Share.dismissedAction, activityType };
}
