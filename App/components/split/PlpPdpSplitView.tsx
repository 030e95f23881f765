/*
 * Draws a list and the page of the selected product as two panes, from the state of
 * `usePlpPdpSplit`. Layout events of the outer view go back to that hook, which decides on the
 * split, and also start a measurement of the view's place in the window. The list receives its
 * width, columns, frame and selection through contexts, and can raise itself over the product with
 * `setOverlayOpen`. The page comes from the function in the `ProductPage` context.
 */
import { useContext, useLayoutEffect, useMemo, useRef, useState, type PropsWithChildren, type ReactNode } from 'react';
import {
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
  type HostInstance,
} from 'react-native';
import { featureColors } from '@/components/theme';
import { getPlpPdpPaneRatio } from '@/components/theme/ResponsiveLayout';
import { PaneWidthContext } from '@/components/theme/windowLayout';
import type { ProductDetailParams } from '@/navigation/params';
import { focusTemporarily } from '@/platform/focus';
import { getPDPProductName } from '@/utils/product/names';
import { TestIds } from '@/utils/testIds';
import {
  createSelectedItemStore,
  EmbeddedPdpProvider,
  PlpPaneSelectionProvider,
  PlpPdpSplitPaneProvider,
  type PlpPdpSplitPaneValue,
} from './pane';
import { ProductPage } from './ProductPage';
import { SplitView } from './SplitView';
import type { PlpPdpSplitState } from './usePlpPdpSplit';

interface Props {
  split: PlpPdpSplitState;
  left: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  pdpPaneStyle?: StyleProp<ViewStyle>;
  onEmbedProductChange?: (params: ProductDetailParams) => void;
}

/** The position of the view in the window, for overlays. */
function useFrame() {
  const view = useRef<HostInstance>(null);
  const [frame, setFrame] = useState<PlpPdpSplitPaneValue['overlayFrame']>();
  const measure = () =>
    view.current?.measureInWindow((pageX, _, pageWidth) => {
      // Rounding hides tiny differences between measurements: 99.6 and 100.3 both give 100, so the
      // previous frame object is kept and the list's context value does not change.
      const [x, width] = [Math.round(pageX), Math.round(pageWidth)];
      if (Number.isFinite(x) && Number.isFinite(width))
        setFrame((previous) => (previous?.x === x && previous.width === width ? previous : { x, width }));
    });
  return { view, frame, measure };
}

/**
 * The product page. It gets the keyboard focus when it opens, because the whole list comes before it in the tab order.
 */
function Page({ name, style, children }: PropsWithChildren<{ name?: string; style?: StyleProp<ViewStyle> }>) {
  const view = useRef<HostInstance>(null);
  // Runs once per mount, which means once per product or refresh because of the `key` given to
  // `Page`. The result of `focusTemporarily` serves as the cleanup.
  useLayoutEffect(() => (view.current ? focusTemporarily(view.current) : undefined), []);
  return (
    <View ref={view} role="region" aria-label={name} tabIndex={-1} style={[styles.fill, style]}>
      {children}
    </View>
  );
}

/** A list, with the selected product beside it. */
export function PlpPdpSplitView({ split, left, style, testID, pdpPaneStyle, onEmbedProductChange }: Props) {
  const { duoLayout, isSplit, selectedPdp, splitPaneWidths, registerOverlayDismisser, onContentLayout } = split;
  const drawPage = useContext(ProductPage);
  const available = useContext(PaneWidthContext);
  const { view, frame, measure } = useFrame();
  const [isOverlayOpen, setOverlayOpen] = useState(false);

  // A product can stay selected while there is no room for two panes. No card may be marked then.
  const itemCode = isSplit ? selectedPdp?.itemCode : undefined;
  const [selection] = useState(() => createSelectedItemStore(itemCode));
  // A layout effect updates the marked card before the new pane is painted.
  useLayoutEffect(() => selection.set(itemCode), [selection, itemCode]);

  const listWidth = duoLayout ? split.listWidth : undefined;
  const numColumns = duoLayout ? split.numColumns : undefined;
  // `frame` keeps its last value after the product closes, so it is withheld here.
  const overlayFrame = isSplit ? frame : undefined;
  // Selecting another product in an open split changes none of these dependencies. The selection
  // travels in its own store instead.
  const pane = useMemo(
    () => ({ listWidth, numColumns, overlayFrame, setOverlayOpen, registerOverlayDismisser }),
    [listWidth, numColumns, overlayFrame, registerOverlayDismisser],
  );
  const handleLayout = (event: LayoutChangeEvent) => {
    onContentLayout?.(event);
    measure();
  };
  // `collapsable={false}` keeps the native view on Android, where a view used only for layout can
  // be flattened away and then not be measured. The page's key joins item code and refresh count,
  // so a step from `A-0` to `A-1` mounts the same product afresh.
  return (
    <View
      ref={view}
      testID={testID}
      collapsable={false}
      onLayout={handleLayout}
      style={[styles.fill, isOverlayOpen && styles.overlaid, style]}
    >
      <SplitView
        split={isSplit}
        leftOnTop={isOverlayOpen}
        rightRatio={getPlpPdpPaneRatio(splitPaneWidths)}
        rightStyle={styles.page}
        rightTestID={TestIds.plpSplitPdpPane}
        right={
          selectedPdp && (
            <PaneWidthContext value={splitPaneWidths.pdpWidth}>
              <EmbeddedPdpProvider value>
                <Page
                  key={`${selectedPdp.itemCode}-${split.pdpRefreshKey}`}
                  name={getPDPProductName(selectedPdp.baseProductData)}
                  style={pdpPaneStyle}
                >
                  {drawPage({
                    embedPdpParams: selectedPdp,
                    route: { params: selectedPdp },
                    onEmbedClose: split.closeEmbeddedPdp,
                    onEmbedProductChange,
                  })}
                </Page>
              </EmbeddedPdpProvider>
            </PaneWidthContext>
          )
        }
        left={
          <PaneWidthContext value={isSplit ? splitPaneWidths.plpWidth : available}>
            <PlpPdpSplitPaneProvider value={pane}>
              <PlpPaneSelectionProvider value={selection}>{left}</PlpPaneSelectionProvider>
            </PlpPdpSplitPaneProvider>
          </PaneWidthContext>
        }
      />
    </View>
  );
}

/**
 * Lifts the whole split view over its siblings, whereas `leftOnTop` only orders the two panes
 * inside it.
 */
const PLP_OVERLAY_Z_INDEX = 100;
const styles = StyleSheet.create({
  fill: { flex: 1 },
  overlaid: { zIndex: PLP_OVERLAY_Z_INDEX },
  page: { borderLeftWidth: 1, borderLeftColor: featureColors.listing.pane },
});
