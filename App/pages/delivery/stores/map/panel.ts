import { useMemo, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

const GAP = 17;
const MIN_HEIGHT = 220;

/** Bottom offset that keeps the map's buttons clear of the panel. */
export const getMapButtonsBottom = (panelActive: boolean, panelHeight = 0) =>
  panelActive ? Math.max(MIN_HEIGHT, panelHeight + GAP) : GAP;

/** The panel's snap points in the view that gets `onContainerLayout`, and its height at the first one. */
export function useStorePanelLayout(percent: number) {
  const [height, setHeight] = useState(0);
  const snapPoints = useMemo(() => [`${percent}%`, '50%'], [percent]);
  const onContainerLayout = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
  return { snapPoints, panelHeight: (height * percent) / 100, onContainerLayout };
}
