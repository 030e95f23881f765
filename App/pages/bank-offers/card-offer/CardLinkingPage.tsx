import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ShopHeader } from '@/components/header/ShopHeader';
import { palette } from '@/components/theme';
import { useLeaveFlowOnBack } from '../useLeaveFlowOnBack';

interface Props {
  title: string;
  onBack: () => void;
  /** The last page of the flow has no buttons in its header. */
  isEnd?: boolean;
  children: ReactNode;
}

/** Layout for the steps of linking a card. */
export function CardLinkingPage({ title, onBack, isEnd, children }: Props) {
  useLeaveFlowOnBack(onBack);
  return (
    <View style={styles.page}>
      <ShopHeader title={title} clickGoBack={onBack} hiddenBackIcon={isEnd} hiddenRightIcon={isEnd} />
      <View style={styles.body}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  body: { flex: 1, backgroundColor: palette.card },
});
