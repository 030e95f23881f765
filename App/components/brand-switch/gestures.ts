import { useEffect, useRef, useState } from 'react';
import { PanResponder, type GestureResponderHandlers } from 'react-native';

/** A shorter movement counts as a tap. */
const SMALL_RANGE = 10;

let isBlocked = false;
/** Swipes and taps are ignored during an animation. */
export const markBlockStart = () => {
  isBlocked = true;
};
export const markBlockEnd = () => {
  isBlocked = false;
};
export const isGestureBlocked = () => isBlocked;

interface Handlers {
  onStart: () => void;
  /** The distance from the start of the gesture. */
  onMove: (dx: number) => void;
  onEnd: (isToLeft: boolean) => void;
}

/** Handlers for a view that is dragged sideways. */
export function useGesture(handlers: Handlers) {
  const latest = useRef(handlers);
  useEffect(() => {
    latest.current = handlers;
  });
  const [panHandlers, setPanHandlers] = useState<GestureResponderHandlers>();
  useEffect(() => {
    const handleEnd = (_: unknown, { dx }: { dx: number }) => latest.current.onEnd(dx < 0);
    const responder = PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_, { dx }) => !isBlocked && Math.abs(dx) > SMALL_RANGE,
      onPanResponderGrant: () => latest.current.onStart(),
      onPanResponderMove: (_, { dx }) => latest.current.onMove(dx),
      onPanResponderRelease: handleEnd,
      onPanResponderTerminate: handleEnd,
    });
    setPanHandlers(responder.panHandlers);
  }, []);
  return panHandlers;
}
