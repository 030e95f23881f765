import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useClosedKeyboard } from '@/components/keyboard/useClosedKeyboard';
import { Modal } from '@/components/popup/Modal';
import { palette } from '@/components/theme';

interface SideBarProps {
  isOpen: boolean;
  /** Called on a tap outside the panel, and by the back key. */
  onCancel?: () => void;
  /** The panel's content. It isn't updated while the panel is open. */
  children: ReactNode;
  defaultStyle?: ViewStyle;
}
const MOVES = { right: 'aside', bottom: 'slide' } as const;
type Side = keyof typeof MOVES;

function Panel({ side, content, defaultStyle }: { side: Side; content: ReactNode; defaultStyle?: ViewStyle }) {
  const { top, right, bottom } = useSafeAreaInsets();
  useClosedKeyboard(true);
  const insets = { paddingRight: right, paddingBottom: bottom };
  // The white text of the status bar could not be read on the panel.
  return <View style={[styles.panel, styles[side], side === 'right' && { top }, insets, defaultStyle]}>{content}</View>;
}

/** A panel that slides in from a side of the window, on top of everything else. */
export const SideBarBase = ({
  animateKey,
  isOpen,
  onCancel,
  children,
  defaultStyle,
}: SideBarProps & { animateKey: Side }) => (
  <Modal
    show={isOpen}
    animationType={MOVES[animateKey]}
    isFullScreen
    backgroundOnPress={onCancel}
    side={animateKey}
    content={children}
    defaultStyle={defaultStyle}
  >
    {Panel}
  </Modal>
);
export const SideBarRight = (props: SideBarProps) => <SideBarBase {...props} animateKey="right" />;
export const SideBarBottom = (props: SideBarProps) => <SideBarBase {...props} animateKey="bottom" />;

const styles = StyleSheet.create({
  panel: { position: 'absolute', right: 0, bottom: 0, backgroundColor: palette.card },
  right: { minWidth: 305 },
  bottom: { left: 0, minHeight: 300 },
});
