import { useSelector } from 'react-redux';
import type { RootState } from '../reducers';

/** Whether the device reports that it has no connection. Until it has reported anything, it counts as online. */
export const useIsOffline = () => useSelector(({ base }: RootState) => base.isConnected === false);
