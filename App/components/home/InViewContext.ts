import { createContext } from 'react';

/** Whether this part of the page is in view. Animations pause while it is not. */
export const InViewContext = createContext(true);
