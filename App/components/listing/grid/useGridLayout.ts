import { useMemo, useState } from 'react';
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native';
import { usePlpPdpSplitPane } from '@/components/split/pane';
import { getPlpCardWidth, getPlpNumColumns, PLP_NUM_COLUMNS } from '@/components/theme/ResponsiveLayout';

export interface GridLayoutProps {
  /** The width of the list, if the parent knows it. */
  listWidth?: number;
  numColumns?: number;
  /** Derives the number of columns from the width. */
  autoColumns?: boolean;
}

/** The largest image on a wide card, so that the next row stays visible. */
const LARGEST_PICTURE = 190;
const BESIDE_PICTURE = 30;

export function useGridLayout({ listWidth, numColumns = PLP_NUM_COLUMNS, autoColumns = false }: GridLayoutProps) {
  const pane = usePlpPdpSplitPane();
  const window = useWindowDimensions();
  const [measuredWidth, setMeasuredWidth] = useState(0);
  const knownWidth = listWidth || pane.listWidth || 0;
  const width = knownWidth && measuredWidth ? Math.min(knownWidth, measuredWidth) : knownWidth || measuredWidth;

  const columns = pane.numColumns ?? (autoColumns && width ? getPlpNumColumns(width) : numColumns);
  const cardWidth = getPlpCardWidth(width || window.width, columns);
  const picture = Math.min(cardWidth - BESIDE_PICTURE, LARGEST_PICTURE);
  return {
    columns,
    cardWidth,
    imageStyle: useMemo(() => ({ width: picture, height: picture }), [picture]),
    onLayout:
      autoColumns || !knownWidth
        ? // In a browser, a screen that is covered by another has a width of 0.
          ({ nativeEvent }: LayoutChangeEvent) =>
            setMeasuredWidth((previous) => Math.round(nativeEvent.layout.width) || previous)
        : undefined,
  };
}
