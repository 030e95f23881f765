import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import type { ProductCardProps } from '@/library/productList/types';
import type { RootState } from '@/store/reducers';
import { isExpressMode } from '@/utils/cart/modes';
import type { GoodsCardProps } from './cardProps';
import { GoodsCard } from './GoodsCard';

type Config = Omit<GoodsCardProps, 'data' | 'index' | 'itemIndex' | 'showHeart' | 'containerStyle'>;

/** The shop's card of a product, in the lists of the express shop. */
export function ExpressProductCard({
  data,
  index,
  config,
}: Pick<ProductCardProps<Config>, 'data' | 'index' | 'config'>) {
  const isExpress = useSelector(({ cart }: RootState) => isExpressMode(cart.currentCart));
  return (
    <GoodsCard
      toastBottom
      hideNotifyMe
      {...config}
      data={data}
      itemIndex={index}
      showHeart={!isExpress && Boolean(config?.setItemCode)}
      containerStyle={styles.card}
    />
  );
}

const styles = StyleSheet.create({ card: { flexGrow: 1 } });
