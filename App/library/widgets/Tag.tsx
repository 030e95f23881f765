/*
 * Draws a pressable label with an optional icon on its right. Props for colours and the active
 * state are layered over the shared styles, and the active state also decides how the tag is
 * announced to screen readers.
 */
import { Text, type ImageStyle, type StyleProp } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import { getIcon } from './FieldRenderers';
import { useTestIds, type TestIdParts } from './useTestIds';

interface Props {
  label?: string;
  active?: boolean;
  /** The background colour. */
  tagColor?: string;
  labelColor?: string;
  rightIcon?: string;
  iconStyle?: StyleProp<ImageStyle>;
  onPress?: () => void;
  testId?: TestIdParts;
}

const styles = ComponentLibraryStyles.Tag;

/**
 * Only an undefined active makes this a plain button; false makes it an unchecked checkbox, so
 * pass false rather than leaving it out for tags that can be switched on. The passed colours come
 * last and win over the active style, while empty strings leave the styles as they are.
 */
export function Tag({ label, active, tagColor, labelColor, rightIcon, iconStyle, onPress, testId }: Props) {
  const identifier = useTestIds(testId);
  return (
    <Touchable
      testID={identifier('button-')}
      role={active === undefined ? 'button' : 'checkbox'}
      aria-checked={active}
      visibleSize={32}
      onPress={onPress}
      style={[styles.tag, active && styles.active, !!tagColor && { backgroundColor: tagColor }]}
    >
      <Text
        testID={identifier('text-', '-buttonText')}
        style={[styles.label, active && styles.activeLabel, !!labelColor && { color: labelColor }]}
      >
        {label}
      </Text>
      {!!rightIcon && <Image source={getIcon(rightIcon)} style={[styles.icon, iconStyle]} />}
    </Touchable>
  );
}
