import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { NavigationContext } from '@react-navigation/native';
import { useContext, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import type { BrandRoute } from '@/components/promotions/RedemptionItemList';
import { AppBottomSheetModalDark } from '@/components/sheet/AppBottomSheetModal';
import type { PlpPdpSplitState } from '@/components/split/usePlpPdpSplit';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { checkZuduSupportedDeliveryMethod } from '@/utils/cart/delivery';
import { isCC, isHD } from '@/utils/cart/modes';
import { getPlpCardItemCode } from '@/utils/listing/cells';
import RedemptionBottomSheet from './RedemptionBottomSheet';

interface Props {
  products: readonly Product[];
  split: PlpPdpSplitState;
}

/** Delay (ms) before the next screen opens, so that the sheet starts to close first. */
const CLOSING_DELAY = 100;

/** A button that opens the redemption offers of a listing. */
export function RedemptionOffer({ products, split }: Props) {
  const isExpressDelivery = useIsExpress();
  const sheet = useRef<BottomSheetModal>(null);
  const navigation = useAppNavigation();
  const screen = useContext(NavigationContext);
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const support = products.map((product) => ({
    isSupport: checkZuduSupportedDeliveryMethod(product, isHD(cart), isCC(cart), isExpressDelivery),
  }));

  const openProduct = (product: Product) => {
    const page = { itemCode: getPlpCardItemCode(product), isExpressDelivery, baseProductData: product };
    if (split.canSplitHere && product.code) split.selectPdp(page);
    else setTimeout(() => navigation.singlePush('ProductDetail', page), CLOSING_DELAY);
  };
  const openBrand = ({ masterBrand }: Product, routeName: BrandRoute) =>
    setTimeout(
      () => navigation.singlePush(routeName, { brandCode: masterBrand?.code ?? '', name: masterBrand?.name }),
      CLOSING_DELAY,
    );
  return (
    <>
      <Touchable
        onPress={() => sheet.current?.present()}
        style={[styles.button, isExpressDelivery && styles.expressButton]}
      >
        <Text style={[styles.label, isExpressDelivery && styles.expressLabel]}>{I18n.t('redemption.choose')}</Text>
      </Touchable>
      <AppBottomSheetModalDark ref={sheet} snapPoints={SHEET}>
        {/* Sheets are rendered outside the screens, but their cards need the screen's navigation. */}
        <NavigationContext value={screen}>
          <RedemptionBottomSheet
            navigation={navigation}
            redemptionList={{ products }}
            isAllSupportDeliveryArray={support}
            isAllNotSupportDelivery={!support.some(({ isSupport }) => isSupport)}
            goToPdpCallBack={openProduct}
            goToBrandPageCallBack={openBrand}
          />
        </NavigationContext>
      </AppBottomSheetModalDark>
    </>
  );
}

const SHEET = ['80%'];
const styles = StyleSheet.create({
  button: {
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 32,
    borderTopRightRadius: 32,
    backgroundColor: palette.brand,
  },
  expressButton: { backgroundColor: palette.accent },
  label: textStyles.button,
  expressLabel: { color: palette.text },
});
