import { createContext } from 'react';

/**
 * Whether images and embedded videos are rendered. Pages far below the current one leave them out, because phones never
 * free the memory of a covered page.
 */
export const HeavyContent = createContext(true);
