import { copyText } from './clipboard';
import type { Shared } from './share';

/** Few desktop browsers can share. */
export async function share({ message, title }: { message: string; title: string }): Promise<Shared> {
  if (!('share' in navigator)) {
    await copyText(message);
    return { isDismissed: false, activityType: 'CopyToPasteboard', isCopied: true };
  }
  try {
    await navigator.share({ title, text: message });
    return { isDismissed: false };
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError') return { isDismissed: true };
    throw error;
  }
}
