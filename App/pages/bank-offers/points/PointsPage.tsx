/*
 * Puts a header above a step's content and gives the step one way out. The content sits directly
 * in the page's column, so a step must itself fill the space below the header.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { useLeaveFlowOnBack } from '../useLeaveFlowOnBack';

interface Props {
  title: string;
  onBack: () => void;
  children: ReactNode;
}

/** Layout for the steps of paying with points. */
export function PointsPage({ title, onBack, children }: Props) {
  // Shares its callback with the header's close icon, so both ways of leaving behave alike.
  useLeaveFlowOnBack(onBack);
  return (
    <View style={styles.page}>
      <HeaderBackground type="lmtBlue" />
      <PrimaryHeader title={title} comeFrom="CitiPoints" backIconType="close" clickGoBack={onBack} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
