import type { View } from 'react-native';

/** On phones a list says itself when somebody drags it. */
export const onUserScroll: (view: View, begin: () => void) => () => void = () => () => {};
