import type { View } from 'react-native';

/** On phones a list itself says when it is dragged. */
export const onUserScroll: (view: View, begin: () => void) => () => void = () => () => {};
