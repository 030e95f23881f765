import type { HostInstance } from 'react-native';

/** On phones, lists have an event of their own for this. */
export const onUserScroll: (view: HostInstance, begin: () => void) => () => void = () => () => {};
