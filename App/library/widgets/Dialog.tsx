/*
 * Shows a box in an overlay, centred or at the bottom, with its parts stacked in a scrolling
 * column and one button for each action at the end. It keeps no state: `visible` decides whether
 * it shows, and presses go to the parent's callbacks. Parts that are not given are left out.
 */
import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { AppOverlay } from './AppOverlay';
import { Button } from './Button';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import { getIcon, iconLabel } from './FieldRenderers';
import type { TestIdParts } from './useTestIds';

interface Props {
  visible?: boolean;
  /**
   * Anything other than "bottom", also when it is missing, centres the dialog.
   */
  position?: 'center' | 'bottom';
  title?: string;
  icon?: string;
  iconTitle?: string;
  message?: string;
  topLeftIcon?: string;
  topRightIcon?: string;
  /**
   * An icon is drawn even without its callback; a press on it then does nothing here.
   */
  onTopLeftIconPress?: () => void;
  onTopRightIconPress?: () => void;
  /** Called for a tap outside the dialog, which stays open until its parent closes it. */
  onOuterPress?: () => void;
  /** A button for each. */
  buttonActions?: readonly (() => void)[];
  /**
   * Matched to `buttonActions` by index. The actions decide how many buttons there are, so a
   * surplus label is not shown and a missing one leaves its button without a label.
   */
  buttonLabels?: readonly string[];
  testId?: TestIdParts;
  children?: ReactNode;
}

const { Common, Dialog: styles } = ComponentLibraryStyles;
/**
 * Kept outside the component, so each render passes the same object.
 */
const backdrop = { opacity: 0.35 };

/**
 * An empty view takes the place of a missing icon. The row at the top thus has two children in
 * either case, and a right icon given alone still comes second.
 */
const renderIcon = (icon?: string, onPress?: () => void) =>
  icon ? (
    <Touchable accessibilityLabel={iconLabel(icon)} visibleSize={16} onPress={onPress}>
      <Image source={getIcon(icon)} style={Common.icon} />
    </Touchable>
  ) : (
    <View />
  );

/**
 * The optional parts are tested with `!!`, so an empty string counts as absent and is not itself
 * handed to React Native as a child outside a `Text`.
 */
export function Dialog({
  visible = false,
  position,
  title,
  icon,
  iconTitle,
  message,
  topLeftIcon,
  topRightIcon,
  onTopLeftIconPress,
  onTopRightIconPress,
  onOuterPress,
  buttonActions,
  buttonLabels,
  testId,
  children,
}: Props) {
  const isBottom = position === 'bottom';
  // The check at run time turns anything but an array into no buttons. The button's index also
  // sets its look: of three actions, 0 and 2 get the normal look, while 1 is inverted and has no
  // border.
  const actions = Array.isArray(buttonActions) ? (buttonActions as readonly (() => void)[]) : [];
  return (
    <AppOverlay
      visible={visible}
      animationType="fade"
      align={isBottom ? 'flex-end' : 'center'}
      backdrop={backdrop}
      onDismiss={onOuterPress}
    >
      <View style={[styles.box, isBottom && styles.bottom]}>
        <ScrollView contentContainerStyle={styles.content}>
          {!!(topLeftIcon || topRightIcon) && (
            <View style={styles.head}>
              {renderIcon(topLeftIcon, onTopLeftIconPress)}
              {renderIcon(topRightIcon, onTopRightIconPress)}
            </View>
          )}
          {!!title && (
            <Text role="heading" style={styles.title}>
              {title}
            </Text>
          )}
          {!!icon && <Image source={getIcon(icon)} resizeMode="contain" style={styles.icon} />}
          {!!iconTitle && <Text style={styles.iconTitle}>{iconTitle}</Text>}
          {!!message && <Text style={styles.message}>{message}</Text>}
          {children}
          {actions.map((onPress, index) => (
            <Button
              key={index}
              label={Array.isArray(buttonLabels) ? (buttonLabels as readonly string[])[index] : undefined}
              onPress={onPress}
              testId={testId}
              invertColor={index % 2 === 1}
              borderless={index % 2 === 1}
            />
          ))}
        </ScrollView>
      </View>
    </AppOverlay>
  );
}
