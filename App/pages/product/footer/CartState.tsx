import { StyleSheet } from 'react-native';
import { useCartQuantity } from '@/components/cart/useCartQuantity';
import { Image } from '@/components/kit/image';
import { PendingEditedNumber } from '@/components/stepper';
import { Images } from '@/images';

interface Props {
  itemCode: string;
  color: string;
  /** The button has the colour of the express shop. */
  isExpress?: boolean;
}

/** The cart on a button that adds a product. While the product is on its way there, its quantity takes the cart's place. */
export function CartState({ itemCode, color, isExpress }: Props) {
  const { value, isLoading } = useCartQuantity(itemCode);
  return isLoading ? (
    <PendingEditedNumber value={value} usage={isExpress ? 'express' : 'goods'} />
  ) : (
    <Image source={Images.cartEmpty} color={color} style={styles.cart} />
  );
}

const styles = StyleSheet.create({ cart: { width: 24, height: 24 } });
