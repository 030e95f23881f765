import { useSelector } from 'react-redux';
import { useWindowDimensions } from 'react-native';
import { PopupProductSubstitution } from '@/components/substitutes/PopupProductSubstitution';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import type { RootState } from '@/store/reducers';
import { BriefSheet } from '@/components/sheet/BriefSheet';

const close = () => void AppStore.dispatch(GoodsActions.setSubstitutionProduct(null));

/** Substitutes for the line whose button was tapped. */
export function SubstitutionSheet() {
  const product = useSelector(({ goods }: RootState) => goods.substitutionProduct);
  const { height } = useWindowDimensions();
  if (!product || !Object.keys(product).length) return null;
  return (
    <BriefSheet key={product.code} snapPoints={[height - 100]} onClosed={close}>
      <PopupProductSubstitution data={product} />
    </BriefSheet>
  );
}
