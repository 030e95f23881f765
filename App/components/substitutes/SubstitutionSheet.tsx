import { useFocusEffect, useIsFocused } from '@react-navigation/native';
import { useCallback } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { BriefSheet } from '@/components/sheet/BriefSheet';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import type { RootState } from '@/store/reducers';
import { PopupProductSubstitution } from './PopupProductSubstitution';

const close = () => void AppStore.dispatch(GoodsActions.setSubstitutionProduct(null));

/** Substitutes for the line whose button was tapped. Without a stop it leaves only the page's header free. */
export function SubstitutionSheet({ stop }: { stop?: string }) {
  const { height } = useWindowDimensions();
  const product = useSelector(({ goods }: RootState) => goods.substitutionProduct);
  // Pages below the one in front have such a sheet too, and all of them hear of the product.
  const isFocused = useIsFocused();
  useFocusEffect(useCallback(() => close, []));
  if (!isFocused || !product || !Object.keys(product).length) return null;
  return (
    <BriefSheet key={product.code} snapPoints={[stop ?? height - 100]} onClosed={close}>
      <PopupProductSubstitution data={product} />
    </BriefSheet>
  );
}
