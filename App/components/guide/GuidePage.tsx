import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { IconSet } from '@/components/icons';
import { ScalableText } from '@/components/illustrations/IllustratedText';
import { font, palette } from '@/components/theme';

/** A page that scrolls if the window is small or the font size large. */
export const GuidePage = ({ children }: { children: ReactNode }) => (
  <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
    {children}
  </ScrollView>
);

export const GuideTitle = ({ children }: { children: string }) => (
  <ScalableText variant="title" role="heading" style={styles.title}>
    {children}
  </ScalableText>
);

export const GuideItem = ({
  icon = <IconSet.ITick type="mid" />,
  children,
}: {
  icon?: ReactNode;
  children: string;
}) => (
  <View style={styles.line}>
    {icon}
    <ScalableText variant="bodyLarge" style={styles.text}>
      {children}
    </ScalableText>
  </View>
);

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12, paddingHorizontal: 28 },
  title: { ...font('Roboto-Medium'), textAlign: 'center', color: palette.onDark },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flexShrink: 1, color: palette.onDark },
});
