import { useEffect, useLayoutEffect, useRef, useSyncExternalStore, type PropsWithChildren } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle, type HostInstance } from 'react-native';
import { KeyboardAvoider } from '@/components/keyboard/KeyboardAvoider';
import { onBackKeyInOverlay } from '@/platform/backKey';
import { makeInert, focusFirst } from '@/platform/focus';
import { recordTouch } from '@/utils/lastTouch';
import { BodyBoundary } from './BodyBoundary';
import { isBlockingOverlayOpen, removeOverlay, listOverlays, settleRemovals, subscribe } from './overlayList';
import { runSafely } from './runSafely';

/** Renders the app, with the overlays on top. */
export function OverlayHost({ children }: PropsWithChildren) {
  const overlays = useSyncExternalStore(subscribe, listOverlays);
  const coveringIndex = overlays.map(({ isModal }) => isModal).lastIndexOf(true);
  const onBack = overlays[coveringIndex]?.onBack;
  useEffect(settleRemovals, [overlays]);
  useEffect(() => {
    if (!onBack) return undefined;
    return onBackKeyInOverlay(() => runSafely(onBack, 'back key'));
  }, [onBack]);
  return (
    <KeyboardAvoider>
      <CoverableLayer isCovered={coveringIndex >= 0} isCoveredNow={isBlockingOverlayOpen} style={styles.fill}>
        {children}
      </CoverableLayer>
      {overlays.map(({ key, element, isModal, onFail = () => removeOverlay(key) }, index) => (
        <CoverableLayer key={key} isCovered={index < coveringIndex} takesFocus={isModal} style={styles.over}>
          <BodyBoundary onFail={onFail}>{element}</BodyBoundary>
        </CoverableLayer>
      ))}
    </KeyboardAvoider>
  );
}

interface LayerProps extends PropsWithChildren {
  isCovered?: boolean;
  /** Called for each touch: a busy phone reports several at once, and renders only after them. */
  isCoveredNow?: () => boolean;
  takesFocus?: boolean;
  style: StyleProp<ViewStyle>;
}

/** A layer that can be covered by others, and can take the focus when it opens. */
export function CoverableLayer({
  isCovered = false,
  isCoveredNow = () => isCovered,
  takesFocus,
  style,
  children,
}: LayerProps) {
  const view = useRef<HostInstance>(null);
  useLayoutEffect(() => (isCovered && view.current ? makeInert(view.current) : undefined), [isCovered]);
  useEffect(() => {
    if (takesFocus && view.current) focusFirst(view.current);
  }, [takesFocus]);
  return (
    <View
      ref={view}
      tabIndex={takesFocus ? -1 : undefined}
      aria-hidden={isCovered}
      // Phones don't render a transparent view such as the loading overlay, so touches would pass through it.
      pointerEvents={isCovered ? 'none' : 'box-none'}
      // Until a phone has drawn the overlay, the second half of a double tap still reaches the covered layer.
      onStartShouldSetResponderCapture={(event) => recordTouch(event) || isCoveredNow()}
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
