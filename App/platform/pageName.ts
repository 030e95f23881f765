import type { HostInstance } from 'react-native';

/** Nothing to do on phones: their screen readers notice a new screen. */
export const setPageTitle: (given?: string) => void = () => {};
export const labelDialog: (view: HostInstance, id: string) => () => void = () => () => {};
