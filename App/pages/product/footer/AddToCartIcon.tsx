import { StyleSheet } from 'react-native';
import { useCartQuantity } from '@/components/cart/useCartQuantity';
import { Image } from '@/components/kit/image';
import { PendingEditedNumber } from '@/components/stepper';
import { Images } from '@/images';

interface Props {
  itemCode: string;
  color: string;
  /** Whether the button has the colour of express delivery. */
  isExpress?: boolean;
}

/** The cart icon of an add button. While the product is being added, its quantity replaces the icon. */
export function AddToCartIcon({ itemCode, color, isExpress }: Props) {
  const { value, isLoading } = useCartQuantity(itemCode);
  return isLoading ? (
    <PendingEditedNumber value={value} usage={isExpress ? 'express' : 'goods'} />
  ) : (
    <Image source={Images.cartEmpty} color={color} style={styles.cart} />
  );
}

const styles = StyleSheet.create({ cart: { width: 24, height: 24 } });
