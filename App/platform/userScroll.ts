import type { HostInstance } from 'react-native';

/** On phones a list itself says when it is dragged. */
export const onUserScroll: (view: HostInstance, begin: () => void) => () => void = () => () => {};
