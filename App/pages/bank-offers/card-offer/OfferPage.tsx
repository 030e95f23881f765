import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ShopHeader } from '@/components/header/ShopHeader';
import { palette } from '@/components/theme';
import { useWayOut } from '../useWayOut';

interface Props {
  title: string;
  leave: () => void;
  /** The page is over, and only its button leads on. */
  isEnd?: boolean;
  children: ReactNode;
}

/** A step on the way to a linked card. */
export function OfferPage({ title, leave, isEnd, children }: Props) {
  useWayOut(leave);
  return (
    <View style={styles.page}>
      <ShopHeader title={title} clickGoBack={leave} hiddenBackIcon={isEnd} hiddenRightIcon={isEnd} />
      <View style={styles.body}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  body: { flex: 1, backgroundColor: palette.card },
});
