import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { GuideNextButton } from '@/components/kit/GuideNextButton';
import { Image, type ImageProps } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';

interface Props {
  /** Names the page. */
  header: ReactNode;
  picture: ImageProps['source'];
  pictureStyle: ImageProps['style'];
  title: string;
  text?: string;
  /** The way on. */
  label: string;
  onPress: () => void;
}

/** A page of its own for good news, with one way on. */
export const Thanks = ({ header, picture, pictureStyle, title, text, label, onPress }: Props) => (
  <View style={styles.page}>
    <Image source={Images.thankYouBg} resizeMode="cover" style={styles.background} />
    {header}
    <View style={styles.middle}>
      <Image source={picture} style={pictureStyle} />
      <Text style={styles.title}>{title}</Text>
      {!!text && <Text style={styles.text}>{text}</Text>}
    </View>
    <View style={styles.foot}>
      <GuideNextButton click={onPress} accessibilityLabel={label} style={styles.next} />
      <Text aria-hidden style={styles.text}>
        {label}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.brand },
  background: { position: 'absolute', width: '100%', height: '100%' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  title: { ...textStyles.subheading, maxWidth: 300, marginTop: 8, textAlign: 'center', color: palette.onDark },
  text: { ...textStyles.body, maxWidth: 300, textAlign: 'center', color: palette.onDark },
  foot: { alignItems: 'center', gap: 12, paddingBottom: 30 },
  // Its arrow points down by itself.
  next: { transform: [{ rotate: '-90deg' }] },
});
