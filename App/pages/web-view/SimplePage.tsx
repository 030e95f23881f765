import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';

interface Props {
  header: { title: string; back: () => void };
}

export const SimplePage = ({ header: { title, back }, children }: PropsWithChildren<Props>) => (
  <View style={styles.page}>
    <PrimaryHeader title={title} clickGoBack={back} extraComponent={<HeaderBackground />} />
    <View style={styles.body}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  body: { flex: 1, width: '100%' },
});
