import { createContext } from 'react';

/** Whether the part of the page is in view. What moves by itself rests while it is not. */
export const OnScreen = createContext(true);
