import { InteractionManager } from 'react-native';

/** How long (ms) lists may draw ahead before the browser gets a turn. */
const TURN = 16;

/**
 * Lists wait with their next rows until the browser is idle, which it never is for as long as somebody scrolls: a long
 * list went blank. With a limit for each turn they wait for the next turn instead.
 */
export const drawWhileScrolling = () => InteractionManager.setDeadline(TURN);
