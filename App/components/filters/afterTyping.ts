import { runAfterSearchFocusReleased } from '@/components/search/SearchFocusHelpers';
import { isTyping } from '@/platform/focus';

/** Waits until a price that is still being typed has been applied. */
export const afterTyping = (callback: () => void) => (isTyping() ? runAfterSearchFocusReleased(callback) : callback());
