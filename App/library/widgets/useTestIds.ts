import { NavigationRouteContext } from '@react-navigation/native';
import { useContext } from 'react';
import { isNullString } from '@/utils/NullCheckUtils';

/** The parts of an element's test ID. */
export interface TestIdParts {
  id?: string;
  /** For elements that are on no screen of the navigation. */
  screenName?: string;
}

/** Creates test IDs such as "button-Cart-pay": the kind of element, its screen and its own ID. */
export function useTestIds({ id = '', screenName }: TestIdParts = {}) {
  const screen = useContext(NavigationRouteContext)?.name ?? (isNullString(screenName) ? '' : screenName);
  return (prefix: string, suffix = '') => `${prefix}${screen}-${id}${suffix}`;
}
