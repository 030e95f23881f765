import {
  createContext,
  Fragment,
  useContext,
  useId,
  useLayoutEffect,
  useReducer,
  useSyncExternalStore,
  type ComponentType,
  type PropsWithChildren,
  type ReactNode,
} from 'react';
import { StyleSheet } from 'react-native';
import { useClosedKeyboard } from '@/components/keyboard/useClosedKeyboard';
import { CoverableLayer } from '@/components/popup/Overlays';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import { createObservable } from '@/utils/createObservable';

type Change = 1 | -1;
const OpenSheets = createContext<readonly [number, (change: Change) => void]>([0, () => {}]);

/** The sheet library loads with the first sheet, as most visits begin without one. */
let Stage: ComponentType<PropsWithChildren> | undefined;
const sheets = createObservable<ReadonlyMap<string, ReactNode>>(new Map());

/** Renders the screens, and above them their open sheets. */
export function SheetHost({ children }: PropsWithChildren) {
  const countOpen = useReducer((count: number, change: Change) => count + change, 0);
  const openSheets = useSyncExternalStore(sheets.subscribe, sheets.get);
  return (
    <OpenSheets value={countOpen}>
      <CoverableLayer isCovered={countOpen[0] > 0} style={styles.fill}>
        {children}
      </CoverableLayer>
      {Stage && (
        <Stage>
          {[...openSheets].map(([key, sheet]) => (
            <Fragment key={key}>{sheet}</Fragment>
          ))}
        </Stage>
      )}
    </OpenSheets>
  );
}

/** Renders a sheet above the screens while the caller is mounted, in the style of the caller's page. */
export function useSheetPortal(stage: typeof Stage, sheet: ReactNode) {
  const key = useId();
  const isExpress = useContext(ExpressPageContext);
  useLayoutEffect(() => {
    Stage = stage;
    sheets.set(new Map(sheets.get()).set(key, <ExpressPageContext value={isExpress}>{sheet}</ExpressPageContext>));
  });
  useLayoutEffect(() => {
    const remove = () => {
      const remaining = new Map(sheets.get());
      remaining.delete(key);
      sheets.set(remaining);
    };
    return remove;
  }, [key]);
}

let dismissAll = () => {};
export const registerDismissAll = (next: typeof dismissAll) => {
  dismissAll = next;
};
/** Closes all open sheets. Also called on navigation, because a sheet belongs to the screen that opened it. */
export const dismissSheets = () => dismissAll();

/**
 * Hides the screens from the keyboard and screen readers while the caller is mounted. Returns whether they are hidden
 * yet.
 */
export function useCoverScreens() {
  const [openCount, changeCount] = useContext(OpenSheets);
  useClosedKeyboard(true);
  useLayoutEffect(() => {
    changeCount(1);
    return () => changeCount(-1);
  }, [changeCount]);
  return openCount > 0;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
