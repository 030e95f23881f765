/*
 * Fills the whole screen with a background image and lays a heading, a picture with text and a
 * single button over it. The component keeps no state: the caller supplies every text and decides
 * in `onPress` what happens next. On a tall window the middle part grows and pushes the button to
 * the bottom, and on a short one the column scrolls.
 */
import { ScrollView, StatusBar, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Image, type ImageProps } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles, whiteAlpha } from '@/components/theme';
import { Images } from '@/images';

/**
 * `buttonText` is both the visible label and the accessibility label, so the two can't differ.
 */
interface Props {
  title: string;
  image: ImageProps['source'];
  text: string;
  /**
   * An empty string counts as no note, so no blank line is drawn for it.
   */
  note?: string;
  /** The label of the only button. */
  buttonText: string;
  onPress: () => void;
  testID?: string;
}

/** Confirms success, with a button to continue. */
export function ThankYouPage({ title, image, text, note, buttonText, onPress, testID }: Props) {
  // The status bar is translucent and the page extends beneath it, so the inset keeps the heading
  // clear: an inset of 47 gives a padding of 71.
  const { top } = useSafeAreaInsets();
  return (
    <View style={styles.page}>
      <StatusBar translucent barStyle="light-content" />
      <Image source={Images.thankYouBg} resizeMode="cover" style={StyleSheet.absoluteFill} />
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: top + 24 }]}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <View style={styles.centre}>
          <Image source={image} resizeMode="contain" style={styles.picture} />
          <Text style={styles.text}>{text}</Text>
          {!!note && <Text style={styles.note}>{note}</Text>}
        </View>
        <Touchable testID={testID} accessibilityLabel={buttonText} onPress={onPress} style={styles.button}>
          <View style={styles.disc}>
            <Image source={Images.arrowRightWhite} style={styles.arrow} />
          </View>
          <Text style={styles.note}>{buttonText}</Text>
        </Touchable>
      </ScrollView>
    </View>
  );
}

/**
 * Spread after the text style in each entry, so that its colour and alignment win.
 */
const light = { color: palette.onDark, textAlign: 'center' } as const;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.brand },
  content: { flexGrow: 1, width: '100%', maxWidth: 440, alignSelf: 'center', paddingHorizontal: 24, paddingBottom: 32 },
  title: { ...textStyles.heading, ...light },
  centre: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, paddingVertical: 24 },
  picture: { width: 160, height: 160, marginBottom: 12 },
  text: { ...textStyles.subheading, ...light },
  note: { ...textStyles.body, ...light },
  button: { alignItems: 'center', gap: 8 },
  disc: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: whiteAlpha(0.25),
  },
  arrow: { width: 24, height: 24 },
});
