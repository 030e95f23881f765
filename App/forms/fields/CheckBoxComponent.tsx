import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  label: string;
  description?: string;
  /** Only read on mount. */
  isSelected: boolean;
  /** Also called on mount, with the initial value. */
  onChangeSelected: (isSelected: boolean) => void;
  /** Whether the box is before its label. */
  isStartLocation?: boolean;
  noTopBorder?: boolean;
  isTransparent?: boolean;
  /** The number of saved addresses. In the form of the only address, the box is always ticked. */
  addressListLength?: number;
  /** "add" or "edit" in the form of an address. */
  typeAddressBook?: string;
}

export function CheckBoxComponent({
  label,
  description,
  isSelected,
  onChangeSelected,
  isStartLocation = false,
  noTopBorder = false,
  isTransparent = false,
  addressListLength,
  typeAddressBook,
}: Props) {
  const [isOn, setOn] = useState(isSelected);
  const tellFirst = useEffectEvent(() => onChangeSelected(isSelected));
  useEffect(() => {
    tellFirst();
  }, []);

  const isForced =
    (typeAddressBook === 'add' && addressListLength === 0) || (typeAddressBook === 'edit' && addressListLength === 1);
  const isTicked = isForced || isOn;
  return (
    <Touchable
      {...testID(TestIds.viewCheckBox)}
      role="checkbox"
      aria-checked={isTicked}
      accessibilityLabel={label}
      disabled={isForced}
      onPress={() => {
        setOn(!isOn);
        onChangeSelected(!isOn);
      }}
      style={!isTransparent && styles.ground}
    >
      {!noTopBorder && <View style={styles.bar} />}
      <View style={[styles.row, isStartLocation && styles.boxFirst]}>
        <Text style={styles.label}>{label}</Text>
        <Image source={isTicked ? Images.iconBoxTick : Images.buttonOutlineUntick} style={styles.box} />
      </View>
      {!!description && <Text style={styles.description}>{description}</Text>}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  ground: { backgroundColor: palette.card },
  bar: { height: 1, backgroundColor: palette.line },
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  boxFirst: { flexDirection: 'row-reverse' },
  label: { ...textStyles.body, flex: 1 },
  box: { width: 20, height: 20 },
  description: { ...textStyles.caption, paddingBottom: 8 },
});
