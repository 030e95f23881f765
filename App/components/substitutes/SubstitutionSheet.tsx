import { useFocusEffect, useIsFocused } from '@react-navigation/native';
import { useCallback } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import type { RootState } from '@/store/reducers';
import { PopupProductSubstitution } from './PopupProductSubstitution';

const close = () => void AppStore.dispatch(GoodsActions.setSubstitutionProduct(null));

/** Substitutes for the product whose button was tapped. Without `stop`, the sheet covers all but the page's header. */
export function SubstitutionSheet({ stop }: { stop?: string }) {
  const { height } = useWindowDimensions();
  const product = useSelector(({ goods }: RootState) => goods.substitutionProduct);
  // Pages below it in the stack have such a sheet too, and all of them read the same product from the store.
  const isFocused = useIsFocused();
  useFocusEffect(useCallback(() => close, []));
  if (!isFocused || !product || !Object.keys(product).length) return null;
  return (
    <AutoOpenSheet key={product.code} snapPoints={[stop ?? height - 100]} onClosed={close}>
      <PopupProductSubstitution data={product} />
    </AutoOpenSheet>
  );
}
