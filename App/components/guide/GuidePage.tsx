import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { IconSet } from '@/components/icons';
import { Colors, font } from '@/components/theme';

/** A page that has room to scroll where the window is small or the letters are large. */
export const GuidePage = ({ children }: { children: ReactNode }) => (
  <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
    {children}
  </ScrollView>
);

export const GuideTitle = ({ children }: { children: string }) => (
  <Text role="heading" style={styles.title}>
    {children}
  </Text>
);

export const GuideLine = ({
  icon = <IconSet.ITick type="mid" />,
  children,
}: {
  icon?: ReactNode;
  children: string;
}) => (
  <View style={styles.line}>
    {icon}
    <Text style={styles.text}>{children}</Text>
  </View>
);

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12, paddingHorizontal: 28 },
  title: { ...font('Roboto-Medium'), fontSize: 26, lineHeight: 34, textAlign: 'center', color: Colors.white },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { ...font('Roboto-Regular'), flexShrink: 1, fontSize: 17, lineHeight: 24, color: Colors.white },
});
