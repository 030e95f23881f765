import { Share } from 'react-native';

export interface Shared {
  isDismissed: boolean;
  /** The app that it was shared with, if the device reports this. */
  activityType?: string | null;
  /** The device cannot share, so the text was copied. */
  isCopied?: boolean;
}

export async function share(content: { message: string; title: string }): Promise<Shared> {
  const { action, activityType } = await Share.share(content);
  return { isDismissed: action === Share.dismissedAction, activityType };
}
