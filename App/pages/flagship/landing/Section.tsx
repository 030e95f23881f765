/*
 * Stacks its children below a heading, which is left out if the title is missing or empty.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/components/theme';

/** A section of a store's page, below its header. */
export const Section = ({ title, children }: PropsWithChildren<{ title?: string }>) => (
  <View style={styles.section}>
    {!!title && (
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
    )}
    {children}
  </View>
);

/**
 * Only the title is inset. Children get the full width, so that rows can scroll to the edges, and
 * bring their own inset.
 */
const styles = StyleSheet.create({
  section: { gap: 10 },
  title: { ...textStyles.heading, paddingHorizontal: 10 },
});
