import { createContext } from 'react';

/** Whether this part of the page is in view. While it is not, animations pause, and tips wait. */
export const InViewContext = createContext(true);
