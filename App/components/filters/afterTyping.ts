import { runAfterSearchFocusReleased } from '@/components/search/SearchFocusHelpers';
import { isTyping } from '@/platform/focus';

/** A price that is still being typed counts too, and is applied first. */
export const afterTyping = (then: () => void) => (isTyping() ? runAfterSearchFocusReleased(then) : then());
