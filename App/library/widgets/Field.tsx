/*
 * Draws the frame around a control that the caller passes as children, with the label above it and
 * hints, errors and a bottom space below. The caller owns the focus: `isFocused` drives an
 * animated number between 0 and 1, from which the border colour is computed. Errors override that
 * colour.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Pressable, View, type GestureResponderEvent, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import { library } from '@/components/theme/library';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import {
  animatedProps,
  renderFieldBottomClear,
  renderFieldBottomInfo,
  renderFieldErrors,
  renderFieldLabel,
  type Hint,
} from './FieldRenderers';

export interface FieldProps {
  label?: string;
  isRequired?: boolean;
  /** Ignored unless it is an array. */
  errors?: unknown;
  editable?: boolean;
  showBottomPadding?: boolean;
}
interface Props extends FieldProps {
  isFocused: boolean;
  /** Links the field to its errors, for screen readers. */
  errorId?: string;
  hints?: readonly Hint[];
  testID: string;
  onPress: (event: GestureResponderEvent) => void;
  /** Makes the whole field a button with this accessibility label. */
  name?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const column = { width: '100%' } as const;
const { edge, focused, wrong, wrongGround } = library.field;
const { field, fieldContent } = ComponentLibraryStyles.Common;

/** What all fields have in common: a label, a frame that shows the focus, and errors. */
export function Field({
  label,
  isRequired,
  errors,
  errorId,
  editable = true,
  showBottomPadding = true,
  isFocused,
  hints = [],
  testID,
  onPress,
  name,
  style,
  children,
}: Props) {
  // The initialiser function runs once, so one animated value lasts as long as the field. A new
  // value on each render would lose the progress of the animation.
  const [focus] = useState(() => new Animated.Value(0));
  // `animatedProps` returns nothing, so the effect has no cleanup. If the focus changes halfway,
  // the new animation takes over the same value from where it stands.
  useEffect(() => animatedProps(focus, isFocused ? 1 : 0), [focus, isFocused]);
  // An empty array means no error, and so does anything that is not an array.
  const isWrong = Array.isArray(errors) && errors.length > 0;
  // With the value at 0.5 the border is halfway between `edge` and `focused`. With errors it is a
  // fixed colour, focused or not.
  const borderColor = isWrong ? wrong : focus.interpolate({ inputRange: [0, 1], outputRange: [edge, focused] });
  const editableGround = isWrong ? wrongGround : palette.card;
  // The ground of a disabled field wins over the one for errors, while its border still shows the
  // error.
  const backgroundColor = editable ? editableGround : palette.fill;
  // Without `name`, the pressable is kept out of the accessibility tree and the tab order, so that
  // the control inside is reached directly; it also stays pressable when the field is not
  // editable. With `name`, the whole frame is the control and is disabled instead.
  return (
    <View style={column}>
      {renderFieldLabel(label, isRequired)}
      <Animated.View style={[field, { borderColor, backgroundColor }]}>
        {name === undefined ? (
          <Pressable testID={testID} accessible={false} tabIndex={-1} onPress={onPress} style={[fieldContent, style]}>
            {children}
          </Pressable>
        ) : (
          <Touchable
            testID={testID}
            accessibilityLabel={name}
            aria-haspopup="dialog"
            disabled={!editable}
            onPress={onPress}
            style={[fieldContent, style]}
          >
            {children}
          </Touchable>
        )}
      </Animated.View>
      {hints.length > 0 && renderFieldBottomInfo(hints)}
      {renderFieldErrors(errors, errorId)}
      {showBottomPadding && renderFieldBottomClear()}
    </View>
  );
}
