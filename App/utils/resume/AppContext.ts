import { createContext, useContext } from 'react';
import type { ResumeQueue } from './useAppResumeFromBackgroundPrioritizedTasksListener';

export interface AppContextValue {
  appResumeFromBackgroundPrioritizedTasksListener: ResumeQueue;
}

export const AppContext = createContext<AppContextValue | null>(null);

export function useAppContext(): AppContextValue {
  const value = useContext(AppContext);
  if (!value) throw new Error('AppContext has not been initialized');
  return value;
}
