import {
  useEffect,
  useLayoutEffect,
  useRef,
  useSyncExternalStore,
  type PropsWithChildren,
  type ReactNode,
} from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { guardBackKey } from '@/platform/backKey';
import { KeyboardRoom } from '@/components/keyboard/KeyboardRoom';
import { coverForKeyboard, focusFirst } from '@/platform/focus';
import { attempt } from './attempt';
import { BodyBoundary } from './BodyBoundary';

/** From the lowest to the highest; within a level the newest lies on top. */
const LEVELS = ['loading', 'popup', 'notice'] as const;

interface Placement {
  level: (typeof LEVELS)[number];
  /** Takes the keyboard and the screen reader away from everything below. */
  covers?: boolean;
  /** Handles the back key while this is the topmost covering overlay. Without it the screens get the key. */
  onBack?: () => void;
  /** Removes the element when it fails to draw. By default the host does. */
  onFail?: () => void;
}
interface Entry extends Placement {
  key: number;
  element: ReactNode;
}

let entries: readonly Entry[] = [];
let lastKey = 0;
let afterRemoval: (() => void)[] = [];
const listeners = new Set<() => void>();

function setEntries(next: readonly Entry[]) {
  entries = next;
  for (const listener of listeners) listener();
}
const drop = (key: number) => setEntries(entries.filter((entry) => entry.key !== key));
function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
function settleRemovals() {
  const settled = afterRemoval;
  afterRemoval = [];
  for (const then of settled) attempt(then, 'overlay');
}

export type Overlay = ReturnType<typeof addOverlay>;

/** Draws an element over all screens until it is removed. Calls from before the app is drawn are kept for it. */
export function addOverlay(element: ReactNode, placement: Placement) {
  const key = ++lastKey;
  const isHere = (entry: Entry) => entry.key === key;
  const rank = ({ level }: Entry) => LEVELS.indexOf(level);
  setEntries([...entries, { ...placement, key, element }].sort((one, other) => rank(one) - rank(other)));
  return {
    update: (changed: ReactNode) =>
      setEntries(entries.map((entry) => (isHere(entry) ? { ...entry, element: changed } : entry))),
    /** Calls `then` once nothing of it is on the screen any more, and never when it had gone before. */
    remove(then?: () => void) {
      if (!entries.some(isHere)) return;
      if (then) afterRemoval.push(then);
      drop(key);
      if (!listeners.size) settleRemovals();
    },
  };
}

/** The app, with the added elements over it. */
export function OverlayHost({ children }: PropsWithChildren) {
  const drawn = useSyncExternalStore(subscribe, () => entries);
  const front = drawn.map(({ covers }) => covers).lastIndexOf(true);
  const onBack = drawn[front]?.onBack;
  useEffect(settleRemovals, [drawn]);
  useEffect(() => {
    if (!onBack) return undefined;
    return guardBackKey(() => attempt(onBack, 'back key'));
  }, [onBack]);
  return (
    <KeyboardRoom>
      <Layer isCovered={front >= 0} style={styles.fill}>
        {children}
      </Layer>
      {drawn.map(({ key, element, covers, onFail = () => drop(key) }, at) => (
        <Layer key={key} isCovered={at < front} takesFocus={covers} style={styles.over}>
          <BodyBoundary onFail={onFail}>{element}</BodyBoundary>
        </Layer>
      ))}
    </KeyboardRoom>
  );
}

interface LayerProps extends PropsWithChildren {
  isCovered?: boolean;
  takesFocus?: boolean;
  style: StyleProp<ViewStyle>;
}

/** Part of what lies over another: it can be covered, and can take the focus when it comes. */
export function Layer({ isCovered = false, takesFocus, style, children }: LayerProps) {
  const view = useRef<View>(null);
  useLayoutEffect(() => (isCovered && view.current ? coverForKeyboard(view.current) : undefined), [isCovered]);
  useEffect(() => {
    if (takesFocus && view.current) focusFirst(view.current);
  }, [takesFocus]);
  return (
    <View
      ref={view}
      tabIndex={takesFocus ? -1 : undefined}
      aria-hidden={isCovered}
      pointerEvents="box-none"
      style={style}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  over: { position: 'absolute', inset: 0, outlineStyle: 'solid', outlineWidth: 0 },
});
