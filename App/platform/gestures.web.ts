// What can be dragged in a browser needs neither, and brings the library for it along.
export { View as GestureRoot } from 'react-native';
export const DraggedPressable = undefined;
