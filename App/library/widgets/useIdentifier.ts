import { NavigationRouteContext } from '@react-navigation/native';
import { useContext } from 'react';
import { isNullString } from '@/utils/NullCheckUtils';

/** The parts of an element's test identifier, besides its screen. */
export interface TestId {
  id?: string;
  /** Where the element is on no screen of the navigation. */
  screenName?: string;
}

/** Names an element: what it is, then its screen, then its own identifier. */
export function useIdentifier({ id = '', screenName }: TestId = {}) {
  const screen = useContext(NavigationRouteContext)?.name ?? (isNullString(screenName) ? '' : screenName);
  return (prefix: string, suffix = '') => `${prefix}${screen}-${id}${suffix}`;
}
