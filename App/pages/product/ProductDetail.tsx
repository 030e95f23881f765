import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import type { EmbeddedPdpProps } from '@/components/split/ProductPage';
import { ProductPageView } from './ProductPageView';
import { UnknownProduct } from './UnknownProduct';

/** The page of one product, on a screen of its own or beside the list that it was chosen from. */
export default function ProductDetailScreen({ route, embedPdpParams, onEmbedClose }: EmbeddedPdpProps) {
  const { goBack } = useNavigation();
  const given = embedPdpParams ?? route?.params;
  const visit = useMemo(() => given && { ...given, itemCode: given.itemCode || (given.code ?? '') }, [given]);
  const leave = onEmbedClose ?? goBack;
  // Another product is another page, and begins again.
  return visit?.itemCode ? (
    <ProductPageView key={visit.itemCode} visit={visit} leave={leave} onEmbedClose={onEmbedClose} />
  ) : (
    <UnknownProduct leave={leave} />
  );
}
