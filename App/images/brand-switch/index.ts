import fennickBubble from './fennickBubble.svg';
import larchmartBubble from './larchmartBubble.svg';
import nextBubble from './nextBubble.svg';
import tamberBubble from './tamberBubble.svg';
import vireoBubble from './vireoBubble.svg';

/**
 * Spread into `Images`, so these keys must differ from those of the other folders.
 */
export const brandSwitchImages = { fennickBubble, larchmartBubble, nextBubble, tamberBubble, vireoBubble };
