import { StatusBar, type ViewStyle } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

/** Only Android names the height of its status bar; elsewhere it is the part of the window that the bar covers. */
export const getStatusHeight = (callback: (height?: number) => void) =>
  callback(StatusBar.currentHeight ?? initialWindowMetrics?.insets.top);

type Measure = 'height' | 'minHeight' | 'top' | 'marginTop' | 'paddingTop';

interface Growth {
  statusBarHeight?: number;
  elementStyle?: ViewStyle;
  changeValue?: readonly Measure[];
}

/** Makes room for the status bar in the named measures of a style, to be laid over that style. */
export const setCustomHeight = ({
  statusBarHeight = 0,
  elementStyle = {},
  changeValue = ['height', 'paddingTop'],
}: Growth): { [Name in Measure]?: number } =>
  Object.fromEntries(changeValue.map((name) => [name, (Number(elementStyle[name]) || 0) + statusBarHeight]));
