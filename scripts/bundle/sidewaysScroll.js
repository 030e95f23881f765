import { createElement } from 'react';
import { Platform } from 'react-native';
import {
  HScrollContentViewNativeComponent,
  HScrollViewNativeComponent as NativeRow,
} from 'react-native/src/private/components/scrollview/HScrollViewNativeComponents';

/**
 * A tap on an iPhone's status bar returns to the top of the page, but only if a single view on the screen wants to
 * scroll there. By default, rows that scroll sideways do, too.
 */
const Row = (props) => createElement(NativeRow, { scrollsToTop: false, ...props });

export const HScrollViewNativeComponent = Platform.OS === 'ios' ? Row : NativeRow;
export { HScrollContentViewNativeComponent };
