/*
 * Holds the small pieces that fields and dialogs share: the lookup of icons by name, the focus
 * animation, and functions that render labels, errors and hints. They are plain functions without
 * hooks, called in the middle of other components' JSX. Where a label or errors are missing they
 * return a falsy value, which React does not draw.
 */
import { Animated, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { LiveRegionView } from '@/components/kit/LiveRegion';
import { Touchable } from '@/components/kit/Touchable';
import { I18n } from '@/i18n';
import { ComponentLibraryIcons } from './ComponentLibraryIcons';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';

const styles = ComponentLibraryStyles.Common;

/**
 * `Partial` makes a lookup possibly undefined for the type checker, so `getIcon` has to provide a
 * fallback.
 */
const icons: Partial<Record<string, () => number>> = {
  'arrow-down': ComponentLibraryIcons.icon_arrow_down,
  calendar: ComponentLibraryIcons.icon_calendar,
  close: ComponentLibraryIcons.icon_close,
  'close-white': ComponentLibraryIcons.icon_close_white,
  'close-white-4x': ComponentLibraryIcons.icon_close_white_4x,
  gift: ComponentLibraryIcons.icon_gift,
  info: ComponentLibraryIcons.icon_info,
  error: ComponentLibraryIcons.icon_error,
  'video-red': ComponentLibraryIcons.icon_video_red,
  'video-white': ComponentLibraryIcons.icon_video_white,
  'wine-cart': ComponentLibraryIcons.icon_wine_cart,
};
/**
 * "gift" finds its entry and returns that image, while a name without an entry, or no name at all,
 * ends at the empty icon. Callers can therefore use the result without a check.
 */
export const getIcon = (name = '') => (icons[name] ?? ComponentLibraryIcons.icon_empty)();

/** The accessibility label of an icon button. */
export const iconLabel = (name: string) => (name.startsWith('close') ? I18n.t('close') : name.replaceAll('-', ' '));

/** The native driver is off by default, because it cannot animate colours. */
export const animatedProps = (value: Animated.Value, toValue: number, duration = 300, useNativeDriver = false) =>
  Animated.timing(value, { toValue, duration, useNativeDriver }).start();

/**
 * The leading space separates the star from the text before it: "Email" becomes "Email *".
 */
const star = <Text style={styles.required}> *</Text>;

/**
 * Hidden from screen readers, because the fields already use the label in the accessibility name
 * of their control; otherwise it would be read twice.
 */
export const renderFieldLabel = (label?: string, isRequired = false) =>
  !!label && (
    <View aria-hidden style={styles.fieldLabelRow}>
      <Text style={styles.fieldLabel}>
        {label}
        {isRequired && star}
      </Text>
    </View>
  );

/** Marks a required field that has no label. */
export const renderPlaceholderRequiredLabel = (label?: string, isRequired = false) => !label && isRequired && star;

/**
 * Draws one row for each error, but announces them as one text: ["Too short", "No digits"] is
 * spoken as "Too short. No digits". The `id` must be the one that the field's control refers to.
 */
export const renderFieldErrors = (errors?: unknown, id?: string) =>
  Array.isArray(errors) &&
  errors.length > 0 && (
    <LiveRegionView announcement={errors.join('. ')} nativeID={id} style={styles.errors}>
      {(errors as string[]).map((error, index) => (
        <View key={index} style={styles.errorRow}>
          <Image source={ComponentLibraryIcons.icon_error()} style={styles.icon} />
          <Text style={styles.errorText}>{error}</Text>
        </View>
      ))}
    </LiveRegionView>
  );

export interface Hint {
  /** "icon" or "label" */
  type?: string;
  /** The icon's name, or the text. */
  value?: string;
  /**
   * Used for icons only; a hint of type "label" ignores it.
   */
  onPress?: () => void;
}
/**
 * Passed straight to `map`, so `key` is the index of the hint.
 */
function renderHint({ type, value, onPress }: Hint, key: number) {
  // A hint without a value, or of an unknown type further down, takes up no place in the row.
  if (!value) return null;
  if (type === 'label')
    return (
      <Text key={key} style={styles.hint}>
        {value}
      </Text>
    );
  if (type !== 'icon') return null;
  // The picture carries the key itself, because without `onPress` it is returned as the list item.
  const picture = <Image key={key} source={getIcon(value)} style={styles.hintIcon} />;
  return onPress ? (
    <Touchable key={key} accessibilityLabel={iconLabel(value)} visibleSize={16} onPress={onPress}>
      {picture}
    </Touchable>
  ) : (
    picture
  );
}
/**
 * Draws the row even for an empty list, so `Field` checks the length before the call.
 */
export const renderFieldBottomInfo = (items: readonly Hint[]) => (
  <View style={styles.hints}>{items.map(renderHint)}</View>
);

export const renderFieldBottomClear = () => <View style={styles.afterField} />;
