/*
 * Offers substitutes for a product in a bottom sheet, opened by a link below the product. Nothing
 * is shown unless both the shop's configuration and the feature flag allow it. The sheet closes
 * when its screen loses focus.
 */
import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { NavigationContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useRef } from 'react';
import { StyleSheet, Text, useWindowDimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { PopupProductSubstitution } from '@/components/substitutes/PopupProductSubstitution';
import { Touchable } from '@/components/kit/Touchable';
import { AppBottomSheetModalDark } from '@/components/sheet/AppBottomSheetModal';
import { textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { CartProduct } from '@/services/cart/records';
import type { RootState } from '@/store/reducers';

/** Leads from a product that is sold out to what can be had instead. */
export function FindSimilar({ product }: { product: CartProduct }) {
  const sheet = useRef<BottomSheetModal>(null);
  // A modal sheet renders its content outside the screen's tree. The screen's navigation is taken
  // here and provided again inside the sheet, so that links in there work from this screen.
  const screen = useContext(NavigationContext);
  const { height } = useWindowDimensions();
  const isEnabled = useSelector(({ base }: RootState) => base.buConfig?.PRODUCTS?.SUBSTITUTIONAL_PRODUCT_ENABLE);
  // A product that is opened from the sheet would lie below it.
  useFocusEffect(useCallback(() => () => sheet.current?.dismiss(), []));
  // Comes after the hooks, because React needs the same hooks in each render even if the setting
  // changes.
  if (!isEnabled || !FeatureFlags.enableNexoComponentsInExpressMode()) return null;
  return (
    <>
      <Touchable drawn={HEIGHT} onPress={() => sheet.current?.present()} style={styles.link}>
        <Text style={styles.label}>{I18n.t('cart$.FindSimilar')}</Text>
      </Touchable>
      <AppBottomSheetModalDark ref={sheet} snapPoints={[height - 100]}>
        <NavigationContext value={screen}>
          <PopupProductSubstitution data={product} />
        </NavigationContext>
      </AppBottomSheetModalDark>
    </>
  );
}

/**
 * Serves as the link's drawn height and the label's line height, which have to agree.
 */
const HEIGHT = 18;
const styles = StyleSheet.create({
  // Clear of the reach of the buttons above.
  link: { marginTop: 9 },
  label: { ...textStyles.link, lineHeight: HEIGHT },
});
