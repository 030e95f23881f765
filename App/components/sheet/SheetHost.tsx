import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { createContext, useContext, useLayoutEffect, useReducer, type PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { Layer } from '@/components/popup/Overlays';

type Change = 1 | -1;
const OpenSheets = createContext<readonly [number, (change: Change) => void]>([0, () => {}]);

/** The screens, and over them the sheets that they open. */
export function SheetHost({ children }: PropsWithChildren) {
  const sheets = useReducer((open: number, change: Change) => open + change, 0);
  return (
    <OpenSheets value={sheets}>
      <BottomSheetModalProvider>
        <Layer isCovered={sheets[0] > 0} style={styles.fill}>
          {children}
        </Layer>
      </BottomSheetModalProvider>
    </OpenSheets>
  );
}

/** Takes the keyboard and the screen reader away from the screens while the caller is there; tells when that is done. */
export function useCoverScreens() {
  const [open, count] = useContext(OpenSheets);
  useLayoutEffect(() => {
    count(1);
    return () => count(-1);
  }, [count]);
  return open > 0;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
