import { InteractionManager } from 'react-native';

/** How long (ms) lists may render ahead before the browser gets a turn. */
const TURN = 16;

/**
 * Lists only render their next rows when the browser is idle, which it never is while the shopper scrolls: long lists
 * would go blank. With a time limit for each turn, they continue in the next turn instead.
 */
export const renderListsWhileScrolling = () => InteractionManager.setDeadline(TURN);
