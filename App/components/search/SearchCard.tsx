import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Card as KitCard } from '@/components/kit/Card';

/** A group of search suggestions. */
export const SearchCard = ({ style, ...card }: ComponentProps<typeof KitCard>) => (
  <KitCard {...card} style={[styles.group, style]} />
);

const styles = StyleSheet.create({ group: { gap: 10, marginHorizontal: 10 } });
