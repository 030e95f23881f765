import { useMemo, useState } from 'react';
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native';
import { usePlpPdpSplitPane } from '@/components/split/pane';
import { getPlpCardWidth, getPlpNumColumns, PLP_NUM_COLUMNS } from '@/components/theme/ResponsiveLayout';

export interface GridLayoutProps {
  /** The width of the list, where its owner knows it. */
  listWidth?: number;
  numColumns?: number;
  /** Lets the width decide how many columns there are. */
  autoColumns?: boolean;
}

/** On wide cards a picture grows no further: the next row should stay in sight. */
const LARGEST_PICTURE = 190;
const BESIDE_PICTURE = 30;

export function useGridLayout({ listWidth, numColumns = PLP_NUM_COLUMNS, autoColumns = false }: GridLayoutProps) {
  const pane = usePlpPdpSplitPane();
  const window = useWindowDimensions();
  const [measured, setMeasured] = useState(0);
  const known = listWidth || pane.listWidth || 0;
  const width = known && measured ? Math.min(known, measured) : known || measured;

  const columns = pane.numColumns ?? (autoColumns && width ? getPlpNumColumns(width) : numColumns);
  const cardWidth = getPlpCardWidth(width || window.width, columns);
  const picture = Math.min(cardWidth - BESIDE_PICTURE, LARGEST_PICTURE);
  return {
    columns,
    cardWidth,
    imageStyle: useMemo(() => ({ width: picture, height: picture }), [picture]),
    onLayout:
      autoColumns || !known
        ? // A screen that is covered by another has no width in a browser.
          ({ nativeEvent }: LayoutChangeEvent) => setMeasured((old) => Math.round(nativeEvent.layout.width) || old)
        : undefined,
  };
}
