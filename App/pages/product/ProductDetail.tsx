import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import type { EmbeddedPdpProps } from '@/components/split/ProductPage';
import { ProductNotFound } from './ProductNotFound';
import { ProductPageView } from './ProductPageView';

/** The page of a product, on its own screen or in a pane beside the list. */
export default function ProductDetailScreen({ route, embedPdpParams, onEmbedClose }: EmbeddedPdpProps) {
  const { goBack } = useNavigation();
  const routeParams = embedPdpParams ?? route?.params;
  const productParams = useMemo(
    () => routeParams && { ...routeParams, itemCode: routeParams.itemCode || (routeParams.code ?? '') },
    [routeParams],
  );
  const leave = onEmbedClose ?? goBack;
  // The `key` gives another product a new page, which starts from scratch.
  return productParams?.itemCode ? (
    <ProductPageView key={productParams.itemCode} visit={productParams} goBack={leave} onEmbedClose={onEmbedClose} />
  ) : (
    <ProductNotFound goBack={leave} />
  );
}
