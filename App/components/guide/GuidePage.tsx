import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { IconSet } from '@/components/icons';
import { SceneText } from '@/components/scene/Scene';
import { Colors, font } from '@/components/theme';

/** A page that has room to scroll where the window is small or the letters are large. */
export const GuidePage = ({ children }: { children: ReactNode }) => (
  <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
    {children}
  </ScrollView>
);

export const GuideTitle = ({ children }: { children: string }) => (
  <SceneText size={26} role="heading" style={styles.title}>
    {children}
  </SceneText>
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
    <SceneText size={17} style={styles.text}>
      {children}
    </SceneText>
  </View>
);

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12, paddingHorizontal: 28 },
  title: { ...font('Roboto-Medium'), textAlign: 'center', color: Colors.white },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { ...font('Roboto-Regular'), flexShrink: 1, color: Colors.white },
});
