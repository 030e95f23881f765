import { NavigationRouteContext } from '@react-navigation/native';
import { useContext } from 'react';
import { isNullString } from '@/utils/NullCheckUtils';

/** What tests find an element by, beside the screen that it stands on. */
export interface TestId {
  id?: string;
  /** Where the element stands on no screen of the navigation. */
  screenName?: string;
}

/** Names an element: what it is, then its screen, then its own identifier. */
export function useIdentifier({ id = '', screenName }: TestId = {}) {
  const screen = useContext(NavigationRouteContext)?.name ?? (isNullString(screenName) ? '' : screenName);
  return (prefix: string, suffix = '') => `${prefix}${screen}-${id}${suffix}`;
}
