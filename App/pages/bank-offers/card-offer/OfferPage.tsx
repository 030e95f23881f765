import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { useWayOut } from '../useWayOut';

interface Props {
  title: string;
  leave: () => void;
  /** The page is over, and only its button leads on. */
  isEnd?: boolean;
  isExpress?: boolean;
  children: ReactNode;
}

/** A step on the way to a linked card. */
export function OfferPage({ title, leave, isEnd, isExpress = false, children }: Props) {
  useWayOut(leave);
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={title}
        theme={isExpress ? 'light' : 'dark'}
        clickGoBack={leave}
        hiddenBackIcon={isEnd}
        hiddenRightIcon={isEnd}
        extraComponent={<HeaderBackground type={isExpress ? 'express' : 'lmtBlue'} />}
      />
      <View style={styles.body}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  body: { flex: 1, backgroundColor: palette.card },
});
