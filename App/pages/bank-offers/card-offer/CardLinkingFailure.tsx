import type { ComponentProps } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Notice } from '@/components/kit/Notice';
import { CardLinkingPage } from './CardLinkingPage';

type Props = Omit<ComponentProps<typeof Notice>, 'onPress'> & { header: string; leave: () => void };

/** Explains why the card is not linked. The button and Back both do the same. */
export const CardLinkingFailure = ({ header, leave, ...notice }: Props) => (
  <CardLinkingPage title={header} leave={leave}>
    <ScrollView contentContainerStyle={styles.content}>
      <Notice {...notice} onPress={leave} />
    </ScrollView>
  </CardLinkingPage>
);

const styles = StyleSheet.create({ content: { flexGrow: 1 } });
