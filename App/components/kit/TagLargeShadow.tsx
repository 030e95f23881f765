import type { ComponentProps } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SCALE_MAX_WIDTH, scaleByDeviceWidth, textStyles } from '@/components/theme';
import { useDuoLayoutEnabled } from '@/components/theme/DuoLayoutHooks';
import { ShadowCard } from './ShadowCard';
import Tag from './Tag';

interface Props extends ComponentProps<typeof Tag> {
  isFull?: boolean;
  isAvail?: boolean;
  isPickupInStore?: boolean;
  /** Number of chips in the row. */
  rowLength?: number;
  deviceLayout?: { width: number };
}

/** A selectable timeslot. */
export function TagLargeShadow({ isFull, isAvail, isPickupInStore, rowLength = 1, deviceLayout, ...props }: Props) {
  const window = useWindowDimensions();
  const width = deviceLayout?.width ?? window.width;
  const isWide = useDuoLayoutEnabled() && width > SCALE_MAX_WIDTH;
  const scaleLength = (length: number) => scaleByDeviceWidth(length, width);

  const singleWidth = isPickupInStore ? 299 : 90;
  const card = [{ marginRight: scaleLength(10), marginBottom: scaleLength(10) }, isWide && styles.shared];
  const chip = {
    ...styles.chip,
    width: isWide ? ('100%' as const) : scaleLength(rowLength % 2 === 0 ? 149 : singleWidth),
    minHeight: scaleLength(68),
  };
  const tagProps = { ...props, isTimeslot: true, size: 'max', textStyle: styles.text } as const;
  if (isFull || !isAvail)
    return (
      <View style={card}>
        <Tag {...tagProps} disabled style={chip} />
      </View>
    );
  return (
    <ShadowCard elevation={5} cornerRadius={RADIUS} style={card}>
      <Tag {...tagProps} tick style={chip} />
    </ShadowCard>
  );
}

const RADIUS = 8;
const styles = StyleSheet.create({
  shared: { flexGrow: 1 },
  chip: { flexDirection: 'column', alignItems: 'center', justifyContent: 'center', borderRadius: RADIUS },
  text: textStyles.label,
});
