/*
 * Hands its children to the app's overlay list and draws nothing in its own place. After each
 * render an effect builds the content and adds an overlay or updates the present one. When
 * `visible` turns false, the overlay stays for `DURATION` so that the content can animate out, and
 * a timer then removes it.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffectEvent, useLayoutEffect, useRef, type ReactNode } from 'react';
import { View } from 'react-native';
import { DURATION, ModalContent, type HostOptions } from '@/components/popup/ModalContent';
import { addOverlay, type Overlay } from '@/components/popup/overlayList';
import { special } from '@/components/theme';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';

interface Props extends Pick<HostOptions, 'align' | 'animationType' | 'backgroundID'> {
  visible: boolean;
  /** A tap beside the content, and the back key. */
  onOutside?: () => void;
  backdrop?: { color?: string; opacity: number };
  children: ReactNode;
}

/** Draws its content over the app while it is visible, where the app's own popups stand. */
export function OverApp({ visible, onOutside, backdrop, children, ...look }: Props) {
  const route = useContext(NavigationRouteContext);
  const overlay = useRef<Overlay>(undefined);
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The overlay gets its back handler once, when it is added. The effect event lets that handler
  // call the `onOutside` of the latest render.
  const leave = useEffectEvent(() => onOutside?.());
  // There is no dependency list on purpose of the effect's job: new children must reach the
  // overlay after any render.
  useLayoutEffect(() => {
    // A component that starts hidden adds no overlay; one that is closing goes on, to pass the
    // closed state to its content.
    if (!visible && !overlay.current) return;
    const content = (
      // What stands over the screens still belongs to one of them.
      <NavigationRouteContext value={route}>
        {backdrop && visible && (
          <View
            style={[
              ComponentLibraryStyles.Modal.backdrop,
              { backgroundColor: backdrop.color ?? special.black, opacity: backdrop.opacity },
            ]}
          />
        )}
        <ModalContent {...look} isOpen={visible} showMask={false} backgroundOnPress={onOutside}>
          {children}
        </ModalContent>
      </NavigationRouteContext>
    );
    // Opening again within `DURATION` must cancel the pending removal, or the old timer would take
    // away the reopened overlay.
    clearTimeout(leaving.current);
    if (overlay.current) overlay.current.update(content);
    else overlay.current = addOverlay(content, { level: 'popup', covers: true, onBack: () => leave() });
    if (!visible)
      leaving.current = setTimeout(() => {
        overlay.current?.remove();
        // With the ref empty, the next opening adds a new overlay and does not update the removed
        // one.
        overlay.current = undefined;
      }, DURATION);
  });
  // Kept apart from the effect above, whose cleanup would run on each render. This one runs on
  // unmount and removes the overlay without waiting.
  useLayoutEffect(
    () => () => {
      clearTimeout(leaving.current);
      overlay.current?.remove();
      overlay.current = undefined;
    },
    [],
  );
  return null;
}
