import { useId, type ReactNode } from 'react';
import { Keyboard, Platform, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { blackAlpha } from '@/components/theme';
import { createAnimatedStyles, AnimatedView, useReducedMotion } from '@/platform/motion';
import { testID } from '@/utils/testIds';
import { PopupStyles } from './PopupStyles';

export interface PopupFrameOptions {
  /** "fade", "slide" (from below) or "aside" (from the right); anything else means no animation. */
  animationType?: string;
  /** Whether the app behind is dimmed; touches are blocked either way. */
  showMask?: boolean;
  maskOpacity?: number;
  align?: 'center' | 'flex-end';
  /** The body fills the whole window, beyond the safe area. */
  isFullScreen?: boolean;
  /** Called on a tap outside the body. The back key does the same, unless `onBack` is set. */
  backgroundOnPress?: () => void;
  /** Test ID of the area outside the body. */
  backgroundID?: string;
  onBack?: () => void;
  /** False for notices that appear unprompted, which must not take the focus away from the shopper. */
  takesFocus?: boolean;
  /** "alertdialog" for a message, which some screen readers in browsers would otherwise skip. */
  role?: 'dialog' | 'alertdialog';
  /** Called if the popup closes without an answer, because its screen was left or it failed to render. */
  onDismissed?: () => void;
  /** Concerns the whole app, so it stays open when a link opens another screen. */
  isAppWide?: boolean;
  /** Re-renders the body when the window is resized, for bodies that read its size only while rendering. */
  refreshOnLayoutChange?: boolean;
}

export const MODAL_ANIMATION_DURATION = 300;

const HIDDEN_STYLES = {
  fade: { opacity: 0 },
  slide: { transform: [{ translateY: '100%' }] },
  aside: { transform: [{ translateX: '100%' }] },
} as const;
const SHOWN_STYLES = {
  fade: { opacity: 1 },
  slide: { transform: [{ translateY: '0%' }] },
  aside: { transform: [{ translateX: '0%' }] },
} as const;
type Move = keyof typeof HIDDEN_STYLES;
export const isAnimationType = (animationType?: string): animationType is Move =>
  !!animationType && animationType in HIDDEN_STYLES;

const createAnimation = (move: Move, isOpen: boolean) =>
  ({
    animationName: isOpen
      ? { from: HIDDEN_STYLES[move], to: SHOWN_STYLES[move] }
      : { from: SHOWN_STYLES[move], to: HIDDEN_STYLES[move] },
    animationDuration: MODAL_ANIMATION_DURATION,
    animationTimingFunction: isOpen ? 'ease-out' : 'ease-in',
    animationFillMode: 'both',
  }) as const;
const ANIMATIONS = {
  fade: createAnimatedStyles({ in: createAnimation('fade', true), out: createAnimation('fade', false) }),
  slide: createAnimatedStyles({ in: createAnimation('slide', true), out: createAnimation('slide', false) }),
  aside: createAnimatedStyles({ in: createAnimation('aside', true), out: createAnimation('aside', false) }),
};

interface Props extends PopupFrameOptions {
  isOpen: boolean;
  children: ReactNode;
}

export function ModalContent({
  isOpen,
  animationType,
  showMask = true,
  maskOpacity = 0.2,
  align = 'center',
  isFullScreen = false,
  backgroundOnPress,
  backgroundID,
  onBack = backgroundOnPress,
  takesFocus = true,
  role = 'dialog',
  children,
}: Props) {
  const { bottom, left, right } = useSafeAreaInsets();
  const isCalm = useReducedMotion();
  const id = useId();
  const animation =
    isAnimationType(animationType) && ANIMATIONS[isCalm ? 'fade' : animationType][isOpen ? 'in' : 'out'];
  // In browsers, the whole text is the dialog's accessible name, since not every popup has a title, and VoiceOver ignores
  // a dialog's description.
  const name = Platform.OS === 'web' && { id, 'aria-labelledby': id };
  return (
    <View
      style={[
        PopupStyles.maskStyle,
        !isFullScreen && { paddingBottom: bottom, paddingLeft: left, paddingRight: right },
        showMask && { backgroundColor: blackAlpha(maskOpacity) },
      ]}
    >
      <Pressable
        {...testID(backgroundID)}
        tabIndex={-1}
        aria-hidden
        style={styles.beside}
        onPress={() => {
          backgroundOnPress?.();
          Keyboard.dismiss();
        }}
      />
      <AnimatedView
        {...(takesFocus && { role, 'aria-modal': true, ...name })}
        onAccessibilityEscape={onBack}
        pointerEvents={isOpen ? 'box-none' : 'none'}
        style={[styles.body, { justifyContent: align }, animation]}
      >
        {children}
      </AnimatedView>
    </View>
  );
}

const styles = StyleSheet.create({
  beside: { position: 'absolute', inset: 0 },
  body: { flex: 1, alignSelf: 'stretch', alignItems: 'center' },
});
