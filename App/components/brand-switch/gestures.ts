import { useEffect, useRef, useState } from 'react';
import { PanResponder, type GestureResponderHandlers } from 'react-native';

/** Less than this is a tap on what lies below. */
const SMALL_RANGE = 10;

let isBlocked = false;
/** Fingers cannot move it during an animation. */
export const markBlockStart = () => void (isBlocked = true);
export const markBlockEnd = () => void (isBlocked = false);
export const isGestureBlocked = () => isBlocked;

interface Handlers {
  onStart: () => void;
  /** How far the finger is from where it began. */
  onMove: (dx: number) => void;
  onEnd: (isToLeft: boolean) => void;
}

/** Handlers for a view that is dragged sideways. */
export function useGesture(handlers: Handlers) {
  const latest = useRef(handlers);
  useEffect(() => void (latest.current = handlers));
  const [panHandlers, setPanHandlers] = useState<GestureResponderHandlers>();
  useEffect(() => {
    const end = (_: unknown, { dx }: { dx: number }) => latest.current.onEnd(dx < 0);
    const responder = PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_, { dx }) => !isBlocked && Math.abs(dx) > SMALL_RANGE,
      onPanResponderGrant: () => latest.current.onStart(),
      onPanResponderMove: (_, { dx }) => latest.current.onMove(dx),
      onPanResponderRelease: end,
      onPanResponderTerminate: end,
    });
    setPanHandlers(responder.panHandlers);
  }, []);
  return panHandlers;
}
