import { StatusBar, type ViewStyle } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

/** Only Android provides the height of its status bar; elsewhere it is the window's top inset. */
export const getStatusHeight = (callback: (height?: number) => void) =>
  callback(StatusBar.currentHeight ?? initialWindowMetrics?.insets.top);

type Measure = 'height' | 'minHeight' | 'top' | 'marginTop' | 'paddingTop';

interface Growth {
  statusBarHeight?: number;
  elementStyle?: ViewStyle;
  changeValue?: readonly Measure[];
}

/** Adds the status bar height to the given properties of a style. Returns only these, to override the originals. */
export const setCustomHeight = ({
  statusBarHeight = 0,
  elementStyle = {},
  changeValue = ['height', 'paddingTop'],
}: Growth): { [Name in Measure]?: number } =>
  Object.fromEntries(changeValue.map((name) => [name, (Number(elementStyle[name]) || 0) + statusBarHeight]));
