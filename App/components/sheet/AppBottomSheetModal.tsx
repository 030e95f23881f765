import {
  BottomSheetBackdrop,
  BottomSheetHandle,
  BottomSheetModal,
  BottomSheetModalProvider,
  useBottomSheet,
  useBottomSheetModal,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetHandleProps,
  type BottomSheetModalProps,
} from '@gorhom/bottom-sheet';
import { useEffect, useId, useRef, useState, type PropsWithChildren, type Ref } from 'react';
import { StyleSheet, useWindowDimensions, View, type HostInstance } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { useCloseOnBack } from '@/components/kit/useCloseOnBack';
import { CoverableLayer } from '@/components/popup/Overlays';
import { palette, blackAlpha } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { keepInPlace } from '@/platform/focus';
import { labelDialog } from '@/platform/pageName';
import { testID } from '@/utils/testIds';
import { useBottomSheetSafeAreaInset, usePortalHorizontalSafeAreaStyle } from './safeArea';
import { registerDismissAll, useCoverScreens, useSheetPortal } from './SheetHost';

/** To screen readers, each of the sheet library's own parts would be an unlabelled slider that hides its content. */
const unread = { accessible: false, accessibilityRole: null, accessibilityLabel: null, accessibilityHint: null };

const Background = (props: BottomSheetBackgroundProps) => <View {...props} style={[styles.background, props.style]} />;
const Handle = (props: BottomSheetHandleProps) => (
  <BottomSheetHandle {...props} {...unread} indicatorStyle={styles.handle} />
);
/** The default style and accessibility of sheets, also for one that is part of a page. */
export const defaultSheetProps = { ...unread, backgroundComponent: Background, handleComponent: Handle };

/** Limits a sheet to the width of a page's column. */
export const useColumnStyle = () => ({
  marginHorizontal: Math.max(0, (useWindowDimensions().width - COLUMN_WIDTH) / 2),
});

function Dismissal() {
  const { dismissAll } = useBottomSheetModal();
  useEffect(
    () =>
      registerDismissAll(() => {
        dismissAll();
        // A sheet that is still opening would remain, invisible, and block the screens. The second call closes it at
        // once.
        dismissAll();
      }),
    [dismissAll],
  );
  return null;
}
const Stage = ({ children }: PropsWithChildren) => (
  <BottomSheetModalProvider>
    <Dismissal />
    {children}
  </BottomSheetModalProvider>
);

/** Contains the backdrop too, because the button that closes the sheet is part of the dialog. */
function Dialog({ children }: PropsWithChildren) {
  const view = useRef<HostInstance>(null);
  const id = useId();
  useEffect(() => {
    if (!view.current) return undefined;
    keepInPlace(view.current);
    return labelDialog(view.current, id);
  }, [id]);
  return (
    <View ref={view} role="dialog" aria-modal pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      {children}
    </View>
  );
}

interface Props extends BottomSheetModalProps {
  /** Opens and closes the sheet: `present()`, `dismiss()`. */
  ref?: Ref<BottomSheetModal>;
}

/** Must be rendered outside the screens: their bottom inset is 0, because the app keeps that space free below them. */
function Sheet({ bottomInset, containerStyle, style, ...props }: Props) {
  const inset = useBottomSheetSafeAreaInset();
  const margins = usePortalHorizontalSafeAreaStyle();
  const column = useColumnStyle();
  return (
    <BottomSheetModal
      enableDynamicSizing={false}
      enableContentPanningGesture={false}
      containerComponent={Dialog}
      {...defaultSheetProps}
      {...props}
      bottomInset={bottomInset ?? inset}
      containerStyle={[containerStyle, margins]}
      style={[column, style]}
    />
  );
}

/** A bottom sheet. Its heights are set as `snapPoints`, such as "80%". */
export function AppBottomSheetModal(props: Props) {
  useSheetPortal(Stage, <Sheet {...props} />);
  return null;
}

/** Closes the surrounding sheet. Repeats the call, because a sheet that has not begun to open ignores it. */
function useClose() {
  const { close } = useBottomSheet();
  const [isClosing, setClosing] = useState(false);
  useEffect(() => {
    if (!isClosing) return undefined;
    close();
    const retryTimer = setInterval(close, 100);
    return () => clearInterval(retryTimer);
  }, [isClosing, close]);
  return () => setClosing(true);
}

/** Covers the screens while the sheet is open. A tap on it or the back key closes the sheet. */
function Backdrop({ closeID, ...props }: BottomSheetBackdropProps & { opacity: number; closeID?: string }) {
  const close = useClose();
  const isAlone = useCoverScreens();
  const height = useBottomSheetSafeAreaInset();
  const column = useColumnStyle();
  useCloseOnBack(close);
  return (
    <CoverableLayer takesFocus={isAlone} style={StyleSheet.absoluteFill}>
      <BottomSheetBackdrop {...props} {...unread} appearsOnIndex={0} disappearsOnIndex={-1} pressBehavior="none">
        <Touchable
          {...testID(closeID)}
          accessibilityLabel={I18n.t('close')}
          pressedOpacity={1}
          onPress={close}
          // VoiceOver would tap the middle of the button, which the sheet covers.
          onAccessibilityTap={close}
          style={styles.outside}
        />
      </BottomSheetBackdrop>
      {/* The sheet ends above the system's bar. Without this, the dimmed window would show below it. */}
      <View style={[styles.below, column, { height }]} />
    </CoverableLayer>
  );
}

/** `closeID` is the backdrop's test ID, for tests with several sheets. */
export const darkBackdrop = (closeID?: string) => (props: BottomSheetBackdropProps) => (
  <Backdrop {...props} opacity={0.6} closeID={closeID} />
);
const AppBottomSheetBackdropDark = darkBackdrop();
const AppBottomSheetBackdropTransparent = (props: BottomSheetBackdropProps) => <Backdrop {...props} opacity={0} />;

export const AppBottomSheetModalDark = (props: Props) => (
  <AppBottomSheetModal backdropComponent={AppBottomSheetBackdropDark} {...props} />
);
export const AppBottomSheetModalTransparent = (props: Props) => (
  <AppBottomSheetModal backdropComponent={AppBottomSheetBackdropTransparent} {...props} />
);

const styles = StyleSheet.create({
  background: { borderRadius: 15, backgroundColor: palette.card, boxShadow: `0 -2px 12px ${blackAlpha(0.12)}` },
  handle: { width: 36, backgroundColor: palette.disabled },
  outside: { position: 'absolute', inset: 0, outlineOffset: -3 },
  below: { position: 'absolute', bottom: 0, left: 0, right: 0, backgroundColor: palette.card },
});
