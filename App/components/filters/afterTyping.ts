import { runAfterSearchFocusReleased } from '@/components/search/SearchFocusHelpers';
import { isTyping } from '@/platform/focus';

/** A price that is still written in counts too, and comes first. */
export const afterTyping = (then: () => void) => (isTyping() ? runAfterSearchFocusReleased(then) : then());
