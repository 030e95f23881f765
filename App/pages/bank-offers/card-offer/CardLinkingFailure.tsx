import type { ComponentProps } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Notice } from '@/components/kit/Notice';
import { CardLinkingPage } from './CardLinkingPage';

type Props = Omit<ComponentProps<typeof Notice>, 'onPress'> & { header: string; onBack: () => void };

/** Explains why the card is not linked. The button and Back both do the same. */
export const CardLinkingFailure = ({ header, onBack, ...notice }: Props) => (
  <CardLinkingPage title={header} onBack={onBack}>
    <ScrollView contentContainerStyle={styles.content}>
      <Notice {...notice} onPress={onBack} />
    </ScrollView>
  </CardLinkingPage>
);

const styles = StyleSheet.create({ content: { flexGrow: 1 } });
