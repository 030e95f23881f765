/*
 * Covers its parent with a dark ground and shows three buttons at the bottom. It holds no state
 * and does not hide itself: each press only calls a function, and the parent stops rendering the
 * sheet when it should go.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { useCloseOnBack } from '@/components/kit/useCloseOnBack';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  choosePhoto: () => void;
  chooseDocument: () => void;
  close: () => void;
}

/** Asks whether to upload the receipt as a photo or as a document. */
export function ReceiptUploadSheet({ choosePhoto, chooseDocument, close }: Props) {
  // The back action closes the sheet, like Cancel and a press on the ground.
  useCloseOnBack(close);
  // In the order on the screen, from top to bottom. Cancel gets its quieter colour because its
  // function is `close` itself, so wrapping that in a new function here would lose the colour.
  const choices = [
    [TestIds.btnScanComponentsCameraviewPressable5, 'scan.uploadPhoto', choosePhoto],
    [TestIds.btnScanComponentsCameraviewPressable6, 'scan.uploadDocument', chooseDocument],
    [TestIds.btnScanComponentsCameraviewPressable7, 'scan.cancel', close],
  ] as const;
  // The ground comes first, so the sheet lies above it and gets its own presses. Screen readers
  // and the Tab key skip the ground, because Cancel does the same.
  return (
    <View style={styles.cover}>
      <Pressable
        {...testID(TestIds.btnScanComponentsCameraviewPressable4)}
        accessible={false}
        tabIndex={-1}
        onPress={close}
        style={styles.ground}
      />
      <View style={styles.sheet}>
        {choices.map(([id, text, onPress]) => (
          <Touchable key={id} {...testID(id)} onPress={onPress} style={styles.button}>
            <Text style={[styles.label, onPress === close && styles.quiet]}>{I18n.t(text)}</Text>
          </Touchable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', alignItems: 'center' },
  ground: { ...StyleSheet.absoluteFill, backgroundColor: blackAlpha(0.5) },
  sheet: { width: '92%', maxWidth: 480, gap: 8, marginBottom: 24 },
  button: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    backgroundColor: palette.card,
  },
  label: { ...textStyles.subheading, color: palette.brand },
  quiet: { color: palette.text },
});
