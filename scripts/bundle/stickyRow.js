import { createElement } from 'react';
import { View } from 'react-native';

export const CompatView = View;

/**
 * Contains the sticky row of a list. The package would also move it aside for the next sticky row, but no list has two.
 * On iPhones, that animation divides by zero, and the whole list may disappear.
 */
export const CompatAnimatedView = ({ style, children }) =>
  createElement(View, { style: { ...style, transform: undefined } }, children);
