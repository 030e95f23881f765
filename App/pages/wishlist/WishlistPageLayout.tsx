import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderBlueBg } from '@/components/header/HeaderBlueBg';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import HomeLoading from '@/components/kit/HomeLoading';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';

interface Props {
  title: string;
  state: 'loading' | 'failed' | 'loaded';
  refresh: () => void;
  /** Omitted until there is something to show. */
  children?: ReactNode;
}

/** The page of a list: its content, or until then a loading indicator or a retry button. */
export const WishlistPageLayout = ({ title, state, refresh, children }: Props) => (
  <View style={styles.page}>
    <PrimaryHeader title={title} extraComponent={<HeaderBlueBg style={StyleSheet.absoluteFill} />} />
    <View style={styles.body}>
      {children ?? (state === 'failed' ? <NetErrorButton isPage onPress={refresh} /> : <HomeLoading />)}
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, overflow: 'hidden' },
});
