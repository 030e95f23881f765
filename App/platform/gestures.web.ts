// In a browser dragging works without the gesture library, which is therefore not loaded.
export { View as GestureRoot } from 'react-native';
export const DraggedPressable = undefined;
