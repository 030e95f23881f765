import type { ReactNode } from 'react';
import { ScrollView, StatusBar, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScalableText } from '@/components/illustrations/IllustratedText';
import { PrimaryButton } from '@/components/kit/PrimaryButton';
import { RoundButton } from '@/components/kit/RoundButton';
import { font, palette, textStyles } from '@/components/theme';

interface Props {
  children: ReactNode;
  /** The buttons at the bottom. */
  footer: ReactNode;
}

/** Replaces the shop while it is unavailable, and shows the reason. */
export function NoticePage({ children, footer }: Props) {
  const { top, right, bottom, left } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left }]}>
      <StatusBar barStyle="dark-content" />
      <ScrollView contentContainerStyle={styles.middle}>{children}</ScrollView>
      <View style={styles.foot}>{footer}</View>
    </View>
  );
}

export const NoticeTitle = ({ children }: { children: string }) => (
  <ScalableText variant="title" role="heading" style={styles.title}>
    {children}
  </ScalableText>
);
export const NoticeText = ({ children }: { children: string }) => (
  <ScalableText variant="body" style={styles.text}>
    {children}
  </ScalableText>
);

interface WayOnProps {
  label: string;
  onPress: () => void;
  /** The secondary button. */
  isQuiet?: boolean;
}
export const NoticeButton = ({ label, onPress, isQuiet = false }: WayOnProps) =>
  isQuiet ? (
    <RoundButton onPress={onPress} style={[styles.button, styles.quiet]}>
      <Text style={styles.quietLabel}>{label}</Text>
    </RoundButton>
  ) : (
    <PrimaryButton label={label} onPress={onPress} style={styles.button} />
  );

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  middle: { flexGrow: 1, justifyContent: 'center', padding: 35 },
  foot: { alignItems: 'center', gap: 12, paddingTop: 8, paddingHorizontal: 35, paddingBottom: 24 },
  title: { ...font('Roboto-Medium'), textAlign: 'center' },
  text: { textAlign: 'center', color: palette.quietText },
  button: {
    width: '100%',
    maxWidth: 400,
    paddingVertical: 8,
    paddingHorizontal: 16,
  },
  quiet: { borderWidth: 1, borderColor: palette.brand, backgroundColor: palette.card },
  quietLabel: { ...textStyles.button, textAlign: 'center', color: palette.brand },
});
