import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { RoundButton } from '@/components/kit/RoundButton';
import { PopupText } from '@/components/popup/bodies/PopupText';
import { CoverableLayer } from '@/components/popup/Overlays';
import { PopupStyles } from '@/components/popup/PopupStyles';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { TestIds } from '@/utils/testIds';

interface Alert {
  alertType: 'ALERT';
  alertContent: {
    message: string;
    topLabel: string;
    topOnPress: () => void;
    /** If undefined, there is only one button. */
    bottomLabel?: string;
    bottomOnPress?: (() => void) | null;
  };
}
interface Toast {
  alertType: 'TOAST';
  alertContent: {
    title?: string;
    subtext?: string;
    containerStyle?: StyleProp<ViewStyle>;
    /** Called when the toast has closed and the next message, if any, is shown. */
    finishHandler?: () => void;
  };
}
export type QueueEntry = Alert | Toast;

export interface ModalQueueHandle {
  add: (entry: QueueEntry) => void;
  /** Closes the current alert. Its buttons close it only if their handlers call this. */
  close: () => void;
}

const TOAST_LASTS = 2000;

/** Shows the alerts and toasts of its screen one after the other. */
export function ModalQueue({ ref }: { ref: Ref<ModalQueueHandle> }) {
  const [queue, setQueue] = useState<readonly QueueEntry[]>([]);
  const [head] = queue;
  const onClosed = useRef<() => void>(undefined);
  useImperativeHandle(ref, () => ({
    add: (entry) => setQueue((entries) => [...entries, { ...entry }]),
    close: () => setQueue(([first, ...others]) => (first?.alertType === 'TOAST' ? [first, ...others] : others)),
  }));
  useEffect(() => {
    onClosed.current?.();
    onClosed.current = undefined;
    if (head?.alertType !== 'TOAST') return undefined;
    const timer = setTimeout(() => {
      onClosed.current = head.alertContent.finishHandler;
      setQueue((entries) => entries.filter((other) => other !== head));
    }, TOAST_LASTS);
    return () => clearTimeout(timer);
  }, [head]);

  if (!head) return null;
  if (head.alertType === 'TOAST') {
    const { title, subtext, containerStyle } = head.alertContent;
    return (
      <View role="status" style={[styles.over, styles.toast, containerStyle]}>
        <View style={styles.box}>
          {!!subtext && <Text style={styles.text}>{subtext}</Text>}
          {!!title && <Text style={styles.title}>{title}</Text>}
        </View>
      </View>
    );
  }
  const { message, topLabel, topOnPress, bottomLabel, bottomOnPress } = head.alertContent;
  return (
    <CoverableLayer takesFocus style={[styles.over, styles.dim]}>
      <View role="alertdialog" aria-modal aria-label={message} style={styles.card}>
        {!!message && (
          <PopupText>
            <Text style={PopupStyles.content}>{message}</Text>
          </PopupText>
        )}
        <RoundButton id={TestIds.btnScanAndGoModalqueueTouchableOpacity1} onPress={topOnPress}>
          <Text style={textStyles.brightButton}>{topLabel}</Text>
        </RoundButton>
        {!!bottomLabel && (
          <RoundButton
            id={TestIds.btnScanAndGoModalqueueTouchableOpacity2}
            onPress={() => bottomOnPress?.()}
            style={styles.second}
          >
            <Text style={[textStyles.button, styles.secondText]}>{bottomLabel}</Text>
          </RoundButton>
        )}
      </View>
    </CoverableLayer>
  );
}

const styles = StyleSheet.create({
  over: { position: 'absolute', inset: 0, zIndex: 2, alignItems: 'center', justifyContent: 'center' },
  toast: { pointerEvents: 'none' },
  box: { minWidth: 120, minHeight: 48, padding: 16, borderRadius: 12, backgroundColor: blackAlpha(0.7) },
  text: { ...textStyles.body, textAlign: 'center', color: palette.onDark },
  title: { ...textStyles.title, textAlign: 'center', color: palette.onDark },
  dim: { backgroundColor: blackAlpha(0.5) },
  card: {
    width: '90%',
    maxWidth: 360,
    maxHeight: '96%',
    gap: 12,
    padding: 20,
    borderRadius: 24,
    backgroundColor: palette.card,
  },
  second: { borderWidth: 1, borderColor: palette.brand, backgroundColor: palette.card },
  secondText: { color: palette.brand },
});
