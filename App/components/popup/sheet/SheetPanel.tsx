import { useState, type ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { ConfirmActionSheetContext } from './context';
import { DragHandle } from './DragHandle';
import { SheetButton } from './SheetButton';

export interface SheetOptions {
  /** Called to close the sheet when it is swiped down. */
  setShow?: () => void;
  /** Called to close the sheet on a tap outside it. */
  backgroundOnPress?: () => void;
  okText?: string;
  cancelText?: string;
  onOk?: () => void;
  onCancel?: () => void;
  btnStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  wrapStyle?: StyleProp<ViewStyle>;
  showButton?: boolean;
  /** "confirm" shows only the OK button. */
  buttonType?: 'normal' | 'confirm' | 'none';
  /** Whether the content has its own close button. */
  hasCloseButton?: boolean;
  additionalHeight?: number;
  /** Excludes the bottom inset. */
  customHeight?: number;
  /** If false, the sheet is only as wide as the window's shorter side. */
  applyHorizontalInsets?: boolean;
}

/** Maximum height of a sheet, as a share of the window. */
const MAX_HEIGHT_SHARE = 0.7;
/** The same for a `customHeight`. The rest stays visible, and a tap on it closes the sheet. */
const CUSTOM_SHARE = 0.9;

export function SheetPanel({
  content,
  setShow,
  backgroundOnPress = setShow,
  okText = 'Confirm',
  cancelText = 'Cancel',
  onOk,
  onCancel,
  btnStyle,
  titleStyle,
  wrapStyle,
  showButton = true,
  buttonType = 'normal',
  hasCloseButton = false,
  additionalHeight = 0,
  customHeight,
  applyHorizontalInsets = true,
}: SheetOptions & { content?: ReactNode }) {
  const isExpress = useIsExpress();
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const [disabled, setDisabled] = useState(false);
  const [height, setHeight] = useState<number>();

  const heightLimit = MAX_HEIGHT_SHARE * window.height;
  const wantedHeight = height === undefined ? undefined : Math.min(heightLimit, height + additionalHeight);
  const buttonProps = { btnStyle, titleStyle, bottom };
  const hasButtons = showButton && buttonType !== 'none';
  return (
    <ConfirmActionSheetContext value={{ disabled, setDisabled, height, setHeight }}>
      <View
        style={[
          styles.panel,
          // The host adds padding for the bottom inset; the sheet's background extends over it. Above an open keyboard, a
          // tall sheet stays below the status bar.
          { marginTop: top, marginBottom: -bottom, paddingBottom: hasButtons ? 0 : bottom },
          customHeight === undefined
            ? { height: wantedHeight, maxHeight: heightLimit }
            : { height: customHeight + additionalHeight + bottom, maxHeight: CUSTOM_SHARE * window.height },
          { width: applyHorizontalInsets ? '100%' : Math.min(window.width, window.height) },
          wrapStyle,
        ]}
      >
        <DragHandle onSwipeDown={setShow} />
        <View style={[styles.content, { paddingBottom: additionalHeight }]}>{content}</View>
        {hasButtons && (
          <View style={styles.buttons}>
            {buttonType === 'normal' && (
              <SheetButton
                {...buttonProps}
                type={isExpress ? 'expressCancel' : 'cancel'}
                title={cancelText}
                onPress={onCancel}
              />
            )}
            <SheetButton
              {...buttonProps}
              type={buttonType === 'confirm' ? 'only' : isExpress ? 'expressOk' : 'ok'}
              title={okText}
              disabled={disabled}
              onPress={onOk}
            />
          </View>
        )}
        {!hasButtons && !hasCloseButton && setShow && (
          // Screen readers and keyboards can't swipe or tap outside. The handle below receives the touches.
          <Pressable
            role="button"
            accessibilityLabel={I18n.t('close')}
            onPress={backgroundOnPress}
            onAccessibilityTap={backgroundOnPress}
            style={styles.close}
          />
        )}
      </View>
    </ConfirmActionSheetContext>
  );
}

const styles = StyleSheet.create({
  panel: {
    // An open keyboard or a phone in landscape can leave less room than the sheet's height.
    flexShrink: 1,
    maxWidth: COLUMN_WIDTH,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: palette.card,
  },
  // Lets the touch areas of its buttons extend up beside the handle.
  content: { flexGrow: 1, flexShrink: 1, marginTop: -24, paddingTop: 24, overflow: 'hidden' },
  buttons: { flexDirection: 'row' },
  close: { position: 'absolute', top: 0, alignSelf: 'center', width: 100, height: 24, pointerEvents: 'none' },
});
