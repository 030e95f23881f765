// In a browser, dragging works without the gesture library, so it isn't loaded.
export { View as GestureRoot } from 'react-native';
export const DraggedPressable = undefined;
