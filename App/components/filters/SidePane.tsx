import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { Platform, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { palette, blackAlpha } from '@/components/theme';
import { createAnimatedStyles, AnimatedView, useReducedMotion } from '@/platform/motion';
import { testID } from '@/utils/testIds';
import { useFilterTestIds } from './useFilterTestIds';

interface Props {
  /** For screen readers. */
  name: string;
  width: number;
  /** Distance from the right edge of its container. */
  right?: number;
  /** Opacity of the dark backdrop. */
  maskOpacity?: number;
  isOpen: boolean;
  /** Called for a tap beside the pane. */
  onClose: () => void;
  /** Called once the pane has slid out. */
  onClosed: () => void;
  children: ReactNode;
}

/** Slides in from the right edge, and out again when `isOpen` becomes false. */
export function SidePane({ name, width, right = 0, maskOpacity = 0, isOpen, onClose, onClosed, children }: Props) {
  // The pane starts below the status bar, whose white text could not be read on it.
  const { top } = useSafeAreaInsets();
  const isCalm = useReducedMotion();
  const ids = useFilterTestIds();
  const animationName = isOpen ? 'in' : 'out';
  const [isThere, setThere] = useState(false);
  const handleAnimationEnd = useEffectEvent(() => (isOpen ? setThere(true) : onClosed()));
  useEffect(() => {
    const timer = setTimeout(() => handleAnimationEnd(), DURATION);
    return () => clearTimeout(timer);
  }, [isOpen]);
  return (
    <>
      <AnimatedView style={[styles.mask, { backgroundColor: blackAlpha(maskOpacity) }, fading[animationName]]}>
        <Pressable
          {...testID(ids.beside)}
          tabIndex={-1}
          aria-hidden
          disabled={!isOpen}
          onPress={onClose}
          style={styles.mask}
        />
      </AnimatedView>
      {/* In a split view, the pane comes out of the list's edge, instead of crossing the product beside it. */}
      <View pointerEvents="box-none" style={[styles.frame, { right }]}>
        <AnimatedView
          role="dialog"
          aria-modal
          aria-label={name}
          onAccessibilityEscape={onClose}
          pointerEvents={isOpen ? 'auto' : 'none'}
          style={[styles.pane, { top, width }, (isCalm ? fading : animatedStyles)[animationName]]}
        >
          {children}
        </AnimatedView>
      </View>
      {/* Catches the second tap of a double tap, which is not meant for the pane that is still sliding in. */}
      {!isThere && <View collapsable={false} style={styles.mask} />}
    </>
  );
}

const DURATION = 360;
const styles = StyleSheet.create({
  mask: { position: 'absolute', inset: 0 },
  // With `hidden`, a browser would scroll to the focused element while the pane slides, which makes the pane jump.
  frame: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    overflow: Platform.OS === 'web' ? ('clip' as 'hidden') : 'hidden',
  },
  pane: { position: 'absolute', right: 0, bottom: 0, backgroundColor: palette.card },
});

const createAnimation = (from: object, to: object) =>
  ({
    animationName: { from, to },
    animationDuration: DURATION,
    animationTimingFunction: 'ease-out',
    animationFillMode: 'both',
  }) as const;
const hiddenStyle = { transform: [{ translateX: '100%' }] };
const shownStyle = { transform: [{ translateX: '0%' }] };
const animatedStyles = createAnimatedStyles({
  in: createAnimation(hiddenStyle, shownStyle),
  out: createAnimation(shownStyle, hiddenStyle),
});
const fading = createAnimatedStyles({
  in: createAnimation({ opacity: 0 }, { opacity: 1 }),
  out: createAnimation({ opacity: 1 }, { opacity: 0 }),
});
