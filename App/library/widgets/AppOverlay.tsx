import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffectEvent, useLayoutEffect, useRef, type ReactNode } from 'react';
import { View } from 'react-native';
import { MODAL_ANIMATION_DURATION, ModalContent, type PopupFrameOptions } from '@/components/popup/ModalContent';
import { addOverlay, type Overlay } from '@/components/popup/overlayList';
import { featureColors } from '@/components/theme';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';

interface Placement {
  visible: boolean;
  onBack?: () => void;
  /** How long the closing animation takes, in ms. */
  duration?: number;
}

/** Shows content over the app while `visible`, at the level of the app's own popups. */
export function useAppOverlay(content: ReactNode, { visible, onBack, duration = MODAL_ANIMATION_DURATION }: Placement) {
  const route = useContext(NavigationRouteContext);
  const overlay = useRef<Overlay>(undefined);
  const removalTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const goBack = useEffectEvent(() => onBack?.());
  useLayoutEffect(() => {
    if (!visible && !overlay.current) return;
    // Overlays are rendered outside the screens, so the route has to be passed on.
    const routedContent = <NavigationRouteContext value={route}>{content}</NavigationRouteContext>;
    clearTimeout(removalTimer.current);
    if (overlay.current) overlay.current.update(routedContent);
    else overlay.current = addOverlay(routedContent, { level: 'popup', isModal: true, onBack: () => goBack() });
    if (!visible)
      removalTimer.current = setTimeout(() => {
        overlay.current?.remove();
        overlay.current = undefined;
      }, duration);
  });
  useLayoutEffect(
    () => () => {
      clearTimeout(removalTimer.current);
      overlay.current?.remove();
      overlay.current = undefined;
    },
    [],
  );
}

interface Props extends Pick<PopupFrameOptions, 'align' | 'animationType' | 'backgroundID'> {
  visible: boolean;
  /** Called for a tap outside the content, and for the back key. */
  onDismiss?: () => void;
  backdrop: { color?: string; opacity: number };
  children: ReactNode;
}

/** Like `useAppOverlay`, with the layout and animations of the app's popups. */
export function AppOverlay({ visible, onDismiss, backdrop, children, ...look }: Props) {
  const { color: backgroundColor = featureColors.black, opacity } = backdrop;
  useAppOverlay(
    <>
      {visible && <View style={[ComponentLibraryStyles.Modal.backdrop, { backgroundColor, opacity }]} />}
      <ModalContent {...look} isOpen={visible} showMask={false} backgroundOnPress={onDismiss}>
        {children}
      </ModalContent>
    </>,
    { visible, onBack: onDismiss },
  );
  return null;
}
