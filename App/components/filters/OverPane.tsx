import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { addOverlay, type Overlay } from '@/components/popup/Overlays';

interface Props {
  /** A tap beside it and the back key. */
  onClose: () => void;
  children: ReactNode;
}

/** Lies over the pane and is drawn anew with it, as long as it is there. */
export function OverPane({ onClose, children }: Props) {
  const overlay = useRef<Overlay>(undefined);
  const element = (
    <View role="dialog" aria-modal pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <Pressable tabIndex={-1} aria-hidden onPress={onClose} style={StyleSheet.absoluteFill} />
      {children}
    </View>
  );
  const open = useEffectEvent(() => addOverlay(element, { level: 'popup', covers: true, onBack: onClose }));
  useEffect(() => {
    const opened = open();
    overlay.current = opened;
    return () => opened.remove();
  }, []);
  useEffect(() => overlay.current?.update(element));
  return null;
}
